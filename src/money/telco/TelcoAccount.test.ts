import { describe, expect, it } from 'vitest';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { TelcoAccount } from './TelcoAccount';
import { balanceFromAccountJson, isOver } from './TelcoBalance';

const account = (unitType: string | undefined, balance: unknown, more = {}) => ({
  acctResName: 'Forfait',
  accesResCode: '7',
  unitType,
  balance,
  ...more,
});

describe('a balance of the phone line', () => {
  it.each([
    ['KB', 2048, '2', 'UNITS.MEGA'],
    ['BYTES', '1048576', '1', 'UNITS.MEGA'],
    ['MO', 3, '3', 'UNITS.MEGA'],
    ['SECONDS', '125', '2.08', 'UNITS.MIN'],
    ['SECONDS', '60', '60', 'UNITS.SEC'],
    ['QUANTITY', 0, '0', ''],
    ['QUANTITY', 100, '100', ''],
    ['BWP', '8.2', '8.2', 'BWP'],
    ['BWP', '19.99', '19.99', 'BWP'],
    ['BWP', '0.999', '0.99', 'BWP'],
    ['-1', undefined, '', '-1'],
  ])('%s %s is shown as "%s" %s', (unitType, balance, shown, unit) => {
    expect(balanceFromAccountJson(account(unitType, balance))).toMatchObject({
      balance: shown,
      unit,
      weight: 100,
    });
  });

  it.each([
    ['a negative balance', account('BWP', '-1')],
    ['no balance', account('BWP', undefined)],
    ['no name', account('BWP', 1, { acctResName: undefined })],
  ])('%s gives no line', (_case, entry) => {
    expect(balanceFromAccountJson(entry)).toBeUndefined();
  });
});

describe('TelcoAccount', () => {
  const soon = `${new Date().getFullYear() + 1}-01-31 10:00:00`;

  it.each([
    ['the main account', [account('BWP', '20.5', { accesResCode: '0', expDate: soon })], '20.5', false],
    [
      'one that has expired',
      [account('BWP', 3, { accesResCode: '0', expDate: '2020-01-01 10:00:00' })],
      '3',
      true,
    ],
    ['no main account', [account('KB', 1)], '7.25', false],
    ['one that can’t be read', [account('BWP', '12,5', { accesResCode: '0' })], undefined, false],
  ])('finds the main balance: %s', async (_case, sousComptesZte, balance, expired) => {
    const { api } = fakeBackend({ '/accountState': { sousComptesZte, mainBalanceRi: 7.25 } });
    const { main, emergencyCredit } = await new TelcoAccount(api, await signedInStore()).fetchAccountState();
    expect(main).toMatchObject({ balance, code: '0', unit: 'MONEY' });
    expect(isOver(main)).toBe(expired);
    expect(emergencyCredit).toBe('0');
  });

  it('shows the last known balance at once, and keeps it when the back end is out of reach', async () => {
    const { api, answers } = fakeBackend({ '/accountState': { sousComptesZte: [], mainBalanceRi: '12' } });
    const storeData = await signedInStore();
    const telco = new TelcoAccount(api, storeData);
    expect(await telco.loadTelcoBalance()).toBeUndefined();
    storeData.liveState.setLiveValue('telcoBalance', null);
    answers['/accountState'] = new Error('offline');
    const loading = telco.loadTelcoBalance();
    expect(telco.mainBalance?.balance).toBe('12');
    expect(await loading).toBe('ERROR_WITH_EMOJI');
    // As published pages know it.
    const live = storeData.liveState.getLiveValue('telcoBalance');
    expect(live).toMatchObject({
      balance: '12',
      unit: 'MONEY',
      icon: 'wallet',
      expiration: '',
      expired: false,
    });
  });
});
