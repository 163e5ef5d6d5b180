/*
 * Checks which questions TransferQuestions asks, which of them must be answered and what reason
 * text results, for transfers at home and abroad. The operator's lists are set directly in most
 * tests; two others let them arrive from a faked back end, once late and once partly unreadable.
 * Answers are written straight into the `answers` signals, as a form would do.
 */
import { signal } from '@preact/signals';
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { RemoteConfigService } from '../../../backend/RemoteConfigService';
import { container } from '../../../core/Container';
import { fakeBackend } from '../../../testing/fakeBackend';
import { lateAnswer } from '../../../testing/lateAnswer';
import { setOperatorValues } from '../../../testing/operatorValues';
import { signedInStore } from '../../../testing/signedInStore';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import type { Road } from './checkReceiver';
import { type FundsQuestion, fundsChoices, refreshFundsChoices } from './fundsChoices';
import { TransferQuestions } from './TransferQuestions';

vi.mock('../../../widgets/toasts/showWarningToast', () => ({ showWarningToast: vi.fn() }));

/**
 * A list with a single choice, so "V" is the only answer that counts as offered.
 */
const some = JSON.stringify([{ value: 'V', label: 'L' }]);
/**
 * One letter for each question, to keep the table below short: "RSP" means that all three have a
 * list.
 */
const SHORT: Record<string, FundsQuestion> = {
  R: 'IRT_REASONS',
  S: 'SOURCE_OF_FUNDS',
  P: 'PURPOSE_OF_FUNDS',
};

// The toast mock is shared by the whole file, and the last test counts its calls.
beforeEach(() => void vi.clearAllMocks());

// With both lists about funds, these are required on either road and the reason is optional. With
// reasons alone, an answer is required only abroad. A single list about funds is required abroad,
// yet its answer gives no reason text, since that takes both fund answers or one from the reasons.
test.each<
  [string, Road, { lists: string; homeReason?: string }, { asked: string; required: string; reason: string }]
>([
  ['all lists', 'home', { lists: 'RSP' }, { asked: 'RSP', required: 'SP', reason: 'SOURCE:V;PURPOSE:V' }],
  ['all lists', 'abroad', { lists: 'RSP' }, { asked: 'RSP', required: 'SP', reason: 'SOURCE:V;PURPOSE:V' }],
  ['reasons', 'home', { lists: 'R' }, { asked: 'R', required: '', reason: 'V' }],
  ['reasons', 'abroad', { lists: 'R' }, { asked: 'R', required: 'R', reason: 'V' }],
  [
    'reasons, not at home',
    'home',
    { lists: 'R', homeReason: 'false' },
    { asked: '', required: '', reason: '' },
  ],
  [
    'reasons, not at home',
    'abroad',
    { lists: 'R', homeReason: 'false' },
    { asked: 'R', required: 'R', reason: 'V' },
  ],
  ['one list about funds', 'abroad', { lists: 'S' }, { asked: 'S', required: 'S', reason: '' }],
  ['no list', 'abroad', { lists: '' }, { asked: '', required: '', reason: '' }],
])(
  '%s, %s: only what is shown has to be answered',
  (_lists, road, { lists, homeReason = 'true' }, expected) => {
    // An empty list takes a question away, because only those with choices are asked.
    const listed = Object.entries(SHORT).map(([letter, key]) => [key, lists.includes(letter) ? some : '[]']);
    // Set in each case, to "false" as well, so the questions count as known without load().
    setOperatorValues({ ...Object.fromEntries(listed), DISPLAY_ZMY_P2P_REASON: homeReason });
    const questions = new TransferQuestions(signal(road));
    const lettersOf = (keys: readonly FundsQuestion[]) =>
      Object.keys(SHORT)
        .filter((letter) => keys.includes(SHORT[letter]!))
        .join('');
    // Before anything is answered, only a case that requires nothing may pass.
    expect(questions.areAnswered.value).toBe(expected.required === '');
    // Optional questions are answered too, which is how "reasons" at home gets the reason "V" with
    // nothing required.
    for (const key of questions.asked.value) questions.answers[key].value = 'V';
    expect(questions.areAnswered.value).toBe(true);
    const { asked, required, transferReason: reason } = questions;
    // lettersOf goes through SHORT, so the letters always come out in the order R, S, P, whatever
    // order the questions are asked in.
    expect({ asked: lettersOf(asked.value), required: lettersOf(required.value), reason }).toEqual(expected);
  },
);

test('nothing is asked before the operator has answered, and an answer without a word about reasons means yes', async () => {
  // DISPLAY_ZMY_P2P_REASON is left out on purpose: as long as it has no value, only a finished
  // load() makes the questions known.
  setOperatorValues({ IRT_REASONS: some });
  const { answer, send } = lateAnswer<unknown[]>();
  container
    .bind(ApiClient, () => fakeBackend({ '/configs': () => answer }).api)
    .bind(RemoteConfigService, () => ({ keepEntries: async () => {} }) as unknown as RemoteConfigService);
  const questions = new TransferQuestions(signal('home'));
  // Not awaited yet, because the back end's answer is held back until send().
  const loaded = questions.load();
  // areAnswered must be false here as well: with the questions unknown, an empty list of required
  // ones proves nothing.
  expect([questions.areKnown.value, questions.areAnswered.value]).toEqual([false, false]);
  send([]);
  await loaded;
  // The empty answer brought no setting, so the default of true applies and the reason is asked
  // even at home.
  expect([questions.areKnown.value, questions.asked.value[0]]).toEqual([true, 'IRT_REASONS']);
});

test('an answer that the operator’s late list lacks has to be given anew', () => {
  setOperatorValues({ IRT_REASONS: some, SOURCE_OF_FUNDS: '[]', DISPLAY_ZMY_P2P_REASON: 'true' });
  const questions = new TransferQuestions(signal('abroad'));
  // The list offers only "V". The old answer stays in its signal but counts neither as given nor
  // as a reason.
  questions.answers.IRT_REASONS.value = 'Chosen before';
  expect([questions.areAnswered.value, questions.transferReason]).toEqual([false, '']);
});

test('the operator’s latest lists replace the former ones, except those that are none', async () => {
  const rows = [
    { key: 'SOURCE_OF_FUNDS', value: '[{"value":"Salary","label":"My pay"}]' },
    { key: 'PURPOSE_OF_FUNDS', value: '<h1>' },
  ];
  const storeData = await signedInStore();
  const configs = new RemoteConfigService(storeData);
  container
    .bind(ApiClient, () => fakeBackend({ '/configs': rows, '/common/default-app-configs': [] }).api)
    .bind(RemoteConfigService, () => configs);
  // The first load brings the settings in; the refresh then fetches the lists again, and both read
  // the same rows.
  await configs.loadRemoteConfigs();
  await refreshFundsChoices();
  expect(fundsChoices('SOURCE_OF_FUNDS')).toEqual([{ value: 'Salary', label: 'My pay' }]);
  // The unreadable value leaves a usable list of five choices instead of an empty one, which would
  // have taken the question away.
  expect(fundsChoices('PURPOSE_OF_FUNDS')).toHaveLength(5);
  expect(showWarningToast).toHaveBeenCalledOnce();
});
