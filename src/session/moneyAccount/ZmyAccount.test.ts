import { effect } from '@preact/signals';
import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { fakeBackend } from '../../testing/fakeBackend';
import { lateAnswer } from '../../testing/lateAnswer';
import { signedInStore } from '../../testing/signedInStore';
import { readUserProfile } from '../UserProfile';
import { UserService } from '../UserService';
import { ZmyAccount } from './ZmyAccount';

const IS_CLIENT = '/wallet-manager/zmy/is-client';
const noAccount = new ApiError("99033;Ce numéro n'a pas de compte", 400);
const wrappedUp = new ApiError('CODE:ACCESS_DENIED;MESSAGE:99033;Pas de compte', 403, 'ACCESS_DENIED');
const record = {
  msisdn: '71000001',
  info: {
    firstname: 'Naledi',
    lastname: 'Kgosi',
    birthDate: '1994-05-17',
    individualIdentification: { cardType: 'OMANG', cardId: '471' },
  },
  offer: { offerName: 'Yondo Libre', offerId: 'LIBRE' },
  puk: '12345678',
};

async function zmyAccount(answers: Record<string, unknown>, data = {}) {
  const backend = fakeBackend(answers);
  const storeData = await signedInStore(data);
  const users = new UserService(storeData);
  const invite = vi.fn(async () => true);
  return {
    ...backend,
    storeData,
    users,
    invite,
    account: new ZmyAccount(backend.api, storeData, users, invite),
  };
}

describe('ZmyAccount', () => {
  it.each([
    ['no money account', { isZmyClient: false }, { hasNotZmy: true, isBlocked: false }, ''],
    ['the code for no account', noAccount, { hasNotZmy: true }, 'USER_BLOCKED'],
    ['the same code, wrapped up', wrappedUp, { hasNotZmy: true }, 'USER_BLOCKED'],
    [
      'a merchant',
      { isZmyClient: true, isMarchand: true, status: 'ACTIVE' },
      { hasNotZmy: false, isMarchand: true },
      '',
    ],
    [
      'a blocked one',
      { isZmyClient: true, status: 'USER_BLOCKED' },
      { hasNotZmy: false, isBlocked: false },
      'USER_BLOCKED',
    ],
    ['no connection', new ApiError('offline', 0), { hasNotZmy: 'as before' }, 'USER_BLOCKED'],
    ['an answer without the main thing', {}, { hasNotZmy: 'as before' }, 'USER_BLOCKED'],
  ])('after a change of number: %s', async (_case, answer, stored, blocking) => {
    const { account, storeData } = await zmyAccount({ [IS_CLIENT]: answer }, { hasNotZmy: 'as before' });
    storeData.liveState.setLiveValue('clientBlockingState', 'USER_BLOCKED');
    await account.checkClientZmyState('71000002');
    expect(storeData.data).toMatchObject(stored);
    expect(storeData.liveState.getLiveValue('clientBlockingState')).toBe(blocking);
  });

  it.each([
    ['USER_BLOCKED', false],
    ['CODE:USER_BLOCKED', true],
  ])('an account with the status %s is blocked; told at once: %s', async (status, isNews) => {
    const { account, storeData } = await zmyAccount({ [IS_CLIENT]: { isZmyClient: true, status } });
    await account.checkClientZmyState('71000001');
    expect(storeData.liveState.getLiveValue('clientBlockingState')).toBe('USER_BLOCKED');
    expect(account.isBlockNews()).toBe(isNews);
  });

  it.each([
    ['an account', { isZmyClient: true }, false, true],
    ['none', { isZmyClient: false }, true, false],
    ['the code for none', noAccount, true, false],
    ['no connection', new ApiError('offline', 0), true, undefined],
    ['no connection, and none before', new ApiError('offline', 0), false, undefined],
  ])(
    'a registration form takes the account away only if the back end says so: %s',
    async (_case, answer, hadOne, hasOne) => {
      const { account } = await zmyAccount({ [IS_CLIENT]: answer }, { hasNotZmy: !hadOne });
      expect(await account.checkRegistrantZmyState('71000001')).toBe(hasOne);
      expect(account.hasNoZmyAccount()).toBe(!(hasOne ?? hadOne));
    },
  );

  it.each([
    ['customer', { isZmyClient: false }],
    ['stranger', new ApiError('99033;', 400)],
  ])('without an account one is invited as a %s', async (whom, answer) => {
    const { account, invite } = await zmyAccount({ [IS_CLIENT]: answer });
    await account.checkClientZmyState('71000001');
    expect(await account.offerMoneyAccount()).toBe(true);
    expect(invite.mock.calls).toEqual([[whom]]);
  });

  it('brings the profile, and finds all of it again after a restart', async () => {
    const { account, users, storeData } = await zmyAccount({
      '/customers/full-data': record,
      '/customers/attached-numbers': ['71000001', 71000009],
      '/wallet-manager/get-grade': { grade: 'GOLD' },
    });
    await account.loadUserProfile();
    const restarted = new UserService(storeData).currentUser;
    expect(restarted).toEqual(users.currentUser);
    expect(restarted).toMatchObject({
      info: { firstName: 'Naledi', numbers: ['71000001', '71000009'], cardType: 'OMANG', cardId: '471' },
      offer: { name: 'Yondo Libre', code: 'LIBRE' },
      puk: '12345678',
      zmyGrade: 'GOLD',
    });
    // Nothing in the app reads it, but published pages do.
    expect(storeData.data).toMatchObject({ userData: { info: { attachedLines: [] } } });
  });

  it('leaves nothing of a record to a line that comes into use while it is being written down', async () => {
    const { account, users, storeData } = await zmyAccount({
      '/customers/full-data': { ...record, class: 'OTT' },
      '/customers/attached-numbers': [],
    });
    let change: Promise<void> | undefined;
    const stop = effect(() => {
      if (users.currentUser.info.firstName) change = storeData.changeLine('71000006');
    });
    await account.loadUserProfile();
    await change;
    stop();
    expect(storeData.data.currentUser).toBeUndefined();
  });

  it('asks again for the record when the app was closed while it was being written down', async () => {
    const { account, api, users, storeData } = await zmyAccount({
      '/customers/full-data': record,
      '/customers/attached-numbers': ['71000001'],
    });
    const closing = vi.spyOn(users, 'keepUser').mockReturnValue(new Promise(() => {}));
    void account.loadUserProfile();
    await vi.waitFor(() => expect(closing).toHaveBeenCalled());
    const restarted = new UserService(storeData);
    await new ZmyAccount(api, storeData, restarted, vi.fn()).loadMissingProfile();
    expect(restarted.currentUser.info.firstName).toBe('Naledi');
  });

  it.each([
    ['no answer', undefined, 'OTT', new ApiError('offline', 0)],
    ['an empty answer', undefined, 'OTT', {}],
    ['no answer', 'CQL', 'CQL', new ApiError('offline', 0)],
  ])(
    'asks again for the record when %s came at the sign-in; after the class %s it means %s',
    async (_case, told, meant, lost) => {
      const { account, users, storeData, answers, calls } = await zmyAccount(
        { '/customers/full-data': lost, '/customers/attached-numbers': [] },
        { class: told },
      );
      await account.loadUserProfile();
      answers['/customers/full-data'] = { ...record, class: 'OTT' };
      await Promise.all([account.loadMissingProfile(), account.loadMissingProfile()]);
      await account.loadMissingProfile();
      expect(users.currentUser).toMatchObject({ class: meant, info: { firstName: 'Naledi' } });
      expect(storeData.data.class).toBe(meant);
      expect(calls.filter(({ path }) => path === '/customers/full-data')).toHaveLength(2);
    },
  );

  it.each([
    ['brings all of them', ['71000001', '71000006', '71000009'], 3],
    ['is refused', noAccount, 2],
  ])(
    'keeps the lines that it knows when a record comes without them, and asks until that %s',
    async (_case, answer, count) => {
      const LINES = '/customers/attached-numbers';
      const { account, users, answers, calls } = await zmyAccount({
        '/customers/full-data': { ...record, info: { ...record.info, numbers: ['71000006'] } },
        [LINES]: new ApiError('offline', 0),
      });
      users.startUser('71000006', 'CQL', ['71000001', '71000006']);
      await account.loadUserProfile();
      expect(users.currentUser.info.numbers).toHaveLength(2);
      answers[LINES] = answer;
      for (let visit = 0; visit < 2; visit++) await account.loadMissingProfile();
      expect(users.currentUser.info.numbers).toHaveLength(count);
      expect(calls.filter(({ path }) => path === LINES)).toHaveLength(2);
    },
  );

  it.each([
    ['those when they come', undefined],
    ['keeps one that is attached before they come', ['71000001', '71000007', '71000009']],
  ])('shows who the customer is while nobody says which lines there are, and %s', async (_case, attached) => {
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    const numbers = lateAnswer();
    const { account, users } = await zmyAccount({
      '/customers/full-data': record,
      '/customers/attached-numbers': () => numbers.answer,
    });
    void account.loadUserProfile();
    await vi.advanceTimersByTimeAsync(5000);
    expect(users.currentUser.info.firstName).toBe('Naledi');
    if (attached) users.updateUser({ info: { ...users.currentUser.info, numbers: attached } });
    numbers.send(['71000001', '71000009']);
    await vi.advanceTimersByTimeAsync(0);
    expect(users.currentUser.info.numbers).toEqual(attached ?? ['71000001', '71000009']);
  });

  it('keeps nothing of a record that is complete only when its customer has gone', async () => {
    const numbers = lateAnswer();
    const { account, users, storeData } = await zmyAccount({
      '/customers/full-data': record,
      '/customers/attached-numbers': () => numbers.answer,
      '/wallet-manager/get-grade': { grade: 'GOLD' },
    });
    const loading = account.loadUserProfile();
    await storeData.clearSession();
    numbers.send(new ApiError('CODE:TOKEN_EXPIRED', 401));
    await loading;
    expect(users.currentUser).toEqual(readUserProfile({}));
    expect(storeData.data).toEqual({});
  });

  it('keeps what it knew of the profile when a step fails', async () => {
    const { account, users } = await zmyAccount({
      '/customers/full-data': new ApiError('offline', 0),
      '/wallet-manager/get-grade': { grade: 'GOLD' },
    });
    users.updateUser({ class: 'CQL', puk: '1' });
    await account.loadUserProfile();
    expect(users.currentUser).toMatchObject({ puk: '1', zmyGrade: 'GOLD' });
  });
});
