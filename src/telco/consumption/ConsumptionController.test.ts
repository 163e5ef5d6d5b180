import { beforeEach, expect, test } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import type { StoreData } from '../../core/StoreData';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import { fakeBackend } from '../../testing/fakeBackend';
import { setOperatorValues } from '../../testing/operatorValues';
import { signedInStore } from '../../testing/signedInStore';
import { ConsumptionController } from './ConsumptionController';

const PAST = '2020-01-31 10:00:00';

const account = (code: string, unitType: string, balance: unknown, more = {}) => ({
  acctResName: `Compte_${code}`,
  accesResCode: code,
  unitType,
  balance,
  ...more,
});

let storeData: StoreData;
let answers: Record<string, unknown>;
let consumption: ConsumptionController;
beforeEach(async () => {
  setOperatorValues({});
  storeData = await signedInStore();
  const backend = fakeBackend({ '/configs': [] });
  answers = backend.answers;
  container.bind(ApiClient, () => backend.api);
  consumption = new ConsumptionController(new TelcoAccount(backend.api, storeData), storeData);
});

async function load(...accounts: object[]): Promise<void> {
  answers['/accountState'] = { sousComptesZte: accounts };
  await consumption.account.load();
}

/** What stands for internet, calls and messages; "-" for nothing. */
const headlines = () => consumption.headlines.value.map(({ balance }) => balance?.code ?? '-').join(' ');
const groups = () =>
  Object.fromEntries(
    consumption.groups.value.map(({ label, balances }) => [label, balances.map(({ code }) => code).join()]),
  );

test.each<[string, object[], string]>([
  [
    'the main balance of a kind, whatever its unit',
    [account('14', 'BWP', 5), account('21', 'KB', 9)],
    '14 - -',
  ],
  [
    'another one of the kind',
    [account('21', 'KB', 9), account('13', 'SEC', 9), account('17', '', 3)],
    '21 13 17',
  ],
  ['data, however its unit is written', [account('21', 'Ko', 9)], '21 - -'],
  ['one without limits', [account('24', '-1', undefined)], '24 - -'],
  ['money for calls, but no data for them', [account('9', 'KB', 3), account('13', 'MONEY', 5)], '- 13 -'],
  [
    'nothing that is used up or over',
    [account('14', 'KB', 0), account('21', 'KB', 1, { expDate: PAST })],
    '- - -',
  ],
  [
    'one that names no end, or an odd one',
    [account('14', 'KB', 5), account('9', 'SEC', 5, { expDate: '?' })],
    '14 9 -',
  ],
  ['all that can be read', [account('14', 'KB', 'abc'), account('21', 'KB', 7)], '21 - -'],
])('at a glance: %s', async (_case, accounts, expected) => {
  await load(...accounts);
  expect(headlines()).toBe(expected);
});

test('what is used up goes with the next answer, and stays while there is none', async () => {
  await load(account('14', 'KB', 5), account('17', '', 3));
  answers['/accountState'] = new Error('offline');
  await consumption.account.load();
  expect([headlines(), consumption.account.problem]).toEqual(['14 - 17', 'BALANCE.LINE_FAILED']);
  await load(account('17', '', 3));
  expect([headlines(), consumption.account.problem]).toEqual(['- - 17', undefined]);
  await storeData.changeLine('71000002');
  expect(headlines()).toBe('- - -');
});

test('the operator groups the balances, and each is listed once', async () => {
  const all = [account('14', 'KB', 5, { ballId: 'DATA' }), account('7', 'KB', 1), account('9', 'SEC', 1)];
  await load(...all);
  expect(groups()).toEqual({ VOICE: '9', DATA: '14', SMS: '' });
  const value = JSON.stringify({ PRINCIPAL: '0', DATA: '7, 14', BONUS: '9' });
  answers['/configs'] = [{ key: 'TELCO_ACCOUNTS_CODE_TAGS_MAP', value }];
  await load(...all);
  await expect.poll(groups).toEqual({ DATA: '14,7', BONUS: '9' });
});

test.each([
  ['BALANCE', '21'],
  ['WEIGHT', '24'],
  ['', '23'],
])('sorted by "%s", %s stands for the data balances', async (order, expected) => {
  setOperatorValues({ CONSO_SORT_TYPE: order });
  await load(
    account('23', 'KB', 7, { weight: 3 }),
    account('21', 'KB', 2, { weight: 2 }),
    account('24', 'KB', 5, { weight: 1 }),
  );
  expect(headlines()).toBe(`${expected} - -`);
});

test.each([
  ['RESIDENCE', undefined, 'true', 'RESIDENCE'],
  ['RESIDENCE', 'MOBILE', 'true', 'MOBILE'],
  ['MOBILE', 'RESIDENCE', 'false', 'RESIDENCE'],
  ['RESIDENCE', undefined, 'false', 'MOBILE'],
] as const)('after %s, an address with "%s" (switch: %s) opens %s', (last, asked, hasSwitch, expected) => {
  setOperatorValues({ DISPLAY_RESIDENTIAL_TAB: hasSwitch });
  consumption.segment.value = last;
  consumption.enter(asked);
  expect(consumption.segment.value).toBe(expected);
});
