import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { container } from '../../../core/Container';
import { pay } from '../../../payment/pay';
import { fakeBackend } from '../../../testing/fakeBackend';
import { setOperatorValues } from '../../../testing/operatorValues';
import { signedInStore } from '../../../testing/signedInStore';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { rateText } from './FibreInfo';
import { ResidentialStore } from './ResidentialStore';

vi.mock('../../../payment/pay', () => ({ pay: vi.fn() }));
vi.mock('../../../widgets/dialogs/showErrorDialog', () => ({ showErrorDialog: vi.fn() }));
vi.mock('../../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const BOX = '3912345';
const SOON = `${new Date().getFullYear() + 1}-01-31 10:00:00`;
const balance = (accesResCode: string | undefined, expDate?: string) => ({
  acctResName: 'Forfait',
  accesResCode,
  unitType: 'KB',
  balance: 5,
  expDate,
});
const PREPAID = {
  forfaitPreacheter: '40 Go',
  nombreMoisRestant: '3',
  nombreMoisPreachat: '6',
  dateProchainDepot: '12/03/2026',
  idContrat: 'C1',
  codeSecret: '1357',
};

let backend: ReturnType<typeof fakeBackend>;
let store: ResidentialStore;
beforeEach(async () => {
  vi.clearAllMocks();
  await signedInStore();
  setOperatorValues({ BASIC_RESIDENTIAL_SEARCH: 'false', MSISDN_REGEX_FIXE: '^((\\+|00)?267)?[0-9]{7}$' });
  backend = fakeBackend({
    '/configs': [],
    '/line-account-state': {
      sousComptesZte: [
        balance('9', SOON),
        balance('10', SOON),
        balance('11'),
        balance('12', '0'),
        balance(undefined, SOON),
      ],
    },
    '/quibo/quibo/pre-purchase': { status: '200', data: PREPAID },
    '/fo-info': { debit: '20000', forfait: 'Quibo 20' },
  });
  container.bind(ApiClient, () => backend.api);
  store = new ResidentialStore(container);
});

async function search(text: string): Promise<void> {
  store.change(text);
  await store.submit();
}

const asked = () => backend.calls.map(({ path }) => path).filter((path) => path !== '/configs');

test.each([
  ['', false],
  ['39123', false],
  ['3912345', true],
  ['+267 391-23-45', true],
  ['002673912345', true],
  ['kgosi.fibre', true],
])('"%s" may be looked up: %s', (text, expected) => {
  store.change(text);
  expect(store.canSearch.value).toBe(expected);
});

test.each(['+267 391-23-45', '0391 2345', '267 391 2345'])(
  'the box %s shows what can be used, by its codes, and the months that were paid for',
  async (typed) => {
    await search(typed);
    const line = store.found.value;
    expect(line).toMatchObject({ kind: 'box', number: BOX, prepaid: { bundle: '40 Go', monthsLeft: '3' } });
    expect(line?.kind === 'box' && line.balances.map(({ code }) => code)).toEqual(['10', '9']);
    expect(JSON.stringify(line)).not.toContain(PREPAID.codeSecret);
    expect(backend.calls.find(({ path }) => path.includes('quibo'))?.query).toEqual({
      msisdn: '71000001',
      quibo: BOX,
    });
  },
);

test.each([
  ['nothing', {}],
  ['no months', { data: { ...PREPAID, nombreMoisPreachat: '0' } }],
  ['no next month', { data: { ...PREPAID, dateProchainDepot: '-1' } }],
  ['a failure', new Error('offline')],
])('without months in advance (%s) the balances show all the same', async (_case, answer) => {
  backend.answers['/quibo/quibo/pre-purchase'] = answer;
  await search(BOX);
  expect(store.found.value).toMatchObject({ balances: [{}, {}], prepaid: undefined });
});

test('what was found goes with the number that it belongs to, and so does the switch', async () => {
  await search(BOX);
  store.startsMonth.value = true;
  store.change('3912346');
  expect([store.found.value, store.startsMonth.value]).toEqual([undefined, false]);

  await search(BOX);
  backend.answers['/line-account-state'] = new ApiError('CODE:X;MESSAGE:Ligne inconnue', 400);
  await store.submit();
  expect(store.found.value).toBeUndefined();
  expect(showErrorToast).toHaveBeenCalledExactlyOnceWith('Ligne inconnue');
});

test('the month is started for the very box that was found, without the country’s code', async () => {
  vi.mocked(pay).mockResolvedValue('sent');
  await search(BOX);
  store.startsMonth.value = true;
  await store.submit();
  const order = vi
    .mocked(pay)
    .mock.lastCall?.[0].order({ msisdn: '', wallet: null, canal: 'ZMY', pin: null });
  expect(order).toMatchObject({ okKey: 'status', body: { boxNumber: '3912345', idContrat: 'C1' } });
  expect(order?.body).not.toHaveProperty('codeSecret');
  expect(store.found.value).toBeUndefined();
});

test.each([
  ['3', true, 0],
  ['2', false, 1],
])('with %s months left by then, the month that was agreed to starts: %s', async (left, starts, told) => {
  vi.mocked(pay).mockResolvedValue('cancelled');
  await search(BOX);
  store.startsMonth.value = true;
  await store.submit();
  backend.answers['/quibo/quibo/pre-purchase'] = { data: { ...PREPAID, nombreMoisRestant: left } };
  expect(await vi.mocked(pay).mock.lastCall?.[0].isAsAgreed?.()).toBe(starts);
  expect(showErrorDialog).toHaveBeenCalledTimes(told);
  expect(store.found.value !== undefined).toBe(starts);
});

test('a login finds fibre, where the operator looks for more than boxes', async () => {
  await search('kgosi.fibre');
  expect(store.found.value).toMatchObject({ kind: 'fibre', fibre: { login: 'kgosi.fibre', rate: '20000' } });

  setOperatorValues({ BASIC_RESIDENTIAL_SEARCH: 'true' });
  backend.calls.length = 0;
  await search('kgosi.fibre');
  expect([store.problem.value, asked()]).toEqual(['SUIVI_CONSO_PAGE.WRONG_RESIDENTIAL_NUMBER', []]);
  await search('3912345');
  expect(asked()).toEqual(['/line-account-state']);
});

test.each([
  ['20000', '20 Mbit/s'],
  ['1500', '1,5 Mbit/s'],
  ['100 Mb', '100 Mb/s'],
  ['100 Mbps', '100 Mbps'],
])('a rate of "%s" reads "%s"', (rate, expected) => {
  expect(rateText(rate).replace('\u00a0', ' ')).toBe(expected);
});
