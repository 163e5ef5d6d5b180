import type { VNode } from 'preact';
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { Loaded } from '../../../backend/Loaded';
import { container } from '../../../core/Container';
import { setTexts } from '../../../core/translations/translate';
import type { Payer, PaymentEvent } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import { fakeBackend } from '../../../testing/fakeBackend';
import { lateAnswer } from '../../../testing/lateAnswer';
import { signedInStore } from '../../../testing/signedInStore';
import { homeCorridor } from '../../../widgets/contacts/corridors';
import { readOffer } from '../offers/Offer';
import { BundleStore } from './BundleStore';
import { bundlePayment } from './bundlePayment';
import { BUNDLE_RANGES, type BundleRangeName } from './bundleRanges';

vi.mock('../../../payment/pay', () => ({ pay: vi.fn() }));
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

setTexts({ DAY: 'jour', DAYS: 'jours' });

const MYSELF = '71000001';
const FRIEND = '71000002';

const node = (id: number, data: string) => ({ id, state: 'ENABLED', weight: id, data, action: 'ipp:A__M' });
const group = (id: number) => ({ id, state: 'ENABLED', weight: id });

let answers: Record<string, unknown>;
beforeEach(async () => {
  vi.clearAllMocks();
  vi.mocked(pay).mockResolvedValue('cancelled');
  await signedInStore();
  answers = {};
  container.bind(ApiClient, () => fakeBackend(answers).api);
});

const open = (range: BundleRangeName) => new BundleStore(BUNDLE_RANGES[range], () => {});
const offersOf = (store: BundleStore) => store.receiverChoice.receiver.value?.offers;
const payerOf = (canal: Payer['canal']): Payer => ({
  msisdn: MYSELF,
  wallet: canal === 'TELCO' ? 'TELCO' : '12',
  canal,
  pin: null,
});

/** What is sent and counted for an offer with these purchase codes. */
function orderOf(name: BundleRangeName, ipp: string, msisdn: string, canal: Payer['canal']) {
  const data = { price: '1 000', amount: '1 000', validity: '1', validity_type: 'DAYS' };
  const children = new Loaded(async () => []);
  const offer = readOffer({ id: '9', title: '1 000', data, ipp, children }, 'price');
  const receiver = { corridor: homeCorridor, msisdn, name: '' };
  return bundlePayment(BUNDLE_RANGES[name], receiver, offer!).order(payerOf(canal));
}

test.each<[BundleRangeName, string, string]>([
  ['data', 'A|AX__M|MX', 'A M AX MX'],
  ['data', 'A1|A2', 'A1 A1 A2 A2'],
  ['mix', 'A%20__M', 'A  M A  M'],
  ['travel', 'A|AX__M|MX', 'A M AX MX'],
  ['roamingData', 'A', 'A A A A'],
  ['internetPass', 'A__M|MX', 'A M|MX A M|MX'],
  ['netvo', 'A_M', 'A A A A'],
  ['palvo', 'A_M', 'A M A M'],
  ['pemaro', 'A', 'A A A A'],
  ['nettora', 'A_M', 'A A A A'],
  ['nettora', 'A_B_C_M', 'A M A M'],
])(
  '%s: of the codes "%s", airtime and money buy with %s for oneself, then for others',
  (name, ipp, expected) => {
    const codes = [MYSELF, FRIEND].flatMap((msisdn) =>
      (['TELCO', 'ZMY'] as const).map((canal) => {
        const { sender, pricePlanIndex } = orderOf(name, ipp, msisdn, canal).body;
        return pricePlanIndex ?? (sender as { ippCode: string }).ippCode;
      }),
    );
    expect(codes.join(' ')).toBe(expected);
  },
);

test.each<[BundleRangeName, object]>([
  [
    'data',
    {
      price: '1 000',
      key: 'DATA_CODE_MERCHAND',
      logKey: 'DATA',
      fee: '0.0',
      walletType: 'ZMY',
      nerioMessage: { key: 'DATA', params: { sender: MYSELF, receiver: FRIEND, validity_type: 'jour' } },
    },
  ],
  ['mix', { price: 1000, key: 'MIX_CODE_MERCHAND', logKey: 'MIX', additionalData: null }],
  ['travel', { key: 'INT_FORFAIT_CODE_MERCHAND', logKey: 'INTF', nerioMessage: { key: 'INTF' } }],
  ['roamingVoice', { key: 'ROAMING_FORFAIT_CODE_MERCHAND', logKey: 'ROAMING' }],
  ['internetPass', { senderMsisdn: MYSELF, receiverMsisdn: FRIEND, amount: '1 000', wallet: '12' }],
  ['korimuCoin', { key: 'DATA_CODE_MERCHAND', logKey: 'DATA_KRC', nerioMessage: { lang: 'fr' } }],
  ['palvo', { currency: 'XOF', logKey: 'PALVO', message: { key: 'DATA_MESSAGE_SUCCESS' } }],
  ['pemaro', { currency: 'BWP', logKey: 'PEMARO' }],
  ['nettora', { price: '1 000', pin: '', key: 'DATA_CODE_MERCHAND', logKey: 'NETTORA' }],
])('%s asks for its bundle in its own way', (name, expected) => {
  expect(orderOf(name, 'A', FRIEND, 'ZMY').body).toMatchObject(expected);
});

test('an offer that is open to all accounts is not kept from the airtime', () => {
  const data = { price: '5', wallet: 'ALL' };
  const offer = readOffer(
    { id: '9', title: '', data, ipp: 'A', children: new Loaded(async () => []) },
    'price',
  );
  const receiver = { corridor: homeCorridor, msisdn: FRIEND, name: '' };
  expect(bundlePayment(BUNDLE_RANGES.mix, receiver, offer!).from).toMatchObject({ allowWallets: 'ALL' });
});

const SUM = { amount: 1000, value: 1000, currency: 'BWP' };

test.each<[BundleRangeName, string, string, object]>([
  ['data', 'A|AX__M|MX', 'MX', SUM],
  ['mix', 'A|AX__M|MX', 'A|AX', SUM],
  ['roamingData', 'A|AX__M|MX', 'A|AX', SUM],
  ['palvo', 'A_M', 'A', SUM],
  ['pemaro', 'A_M', 'A', { amount: '1 000' }],
])('%s with "%s" is counted under %s, as the operator’s statistics know it', (name, ipp, ippCode, sum) => {
  const [event] = orderOf(name, ipp, FRIEND, 'ZMY').events as readonly PaymentEvent[];
  expect(event?.[1]).toEqual({ ...sum, ippCode, canal: 'ZMY' });
});

test.each<[BundleRangeName, number]>([
  ['internetPass', 1],
  ['palvo', 0],
])('after a purchase of %s its page closes %i times, unless the customer wants that', async (name, times) => {
  const leavePage = vi.fn();
  vi.mocked(pay).mockResolvedValue('sent');
  answers[`/services/${BUNDLE_RANGES[name].tags}/tag`] = [group(1)];
  answers['/services'] = [node(2, 'amount:5')];
  const store = new BundleStore(BUNDLE_RANGES[name], leavePage);
  const { offers } = (await store.receiverChoice.choose({ msisdn: FRIEND }))!;
  const [category] = offers.nodes.value;
  await offers.open(category!);
  offers.pick(offers.read(category!.children.value![0]!)!);
  await store.submit();
  expect(leavePage).toHaveBeenCalledTimes(times);
});

test.each([
  ['1', 'GO', '1 GB'],
  ['10', undefined, '10 GB'],
  ['500', 'megabytes', '500 MB'],
  ['2.5', undefined, '2,5 Go'],
  ['7', undefined, undefined],
])('the assistant asks for %s %s and the customer is asked about %s', async (amount, unit, expected) => {
  answers['/services/DATA,BY_ZMY/tag'] = [group(1), group(2)];
  answers['/services'] = ({ query }: { query: { parent: string } }) =>
    query.parent === '1'
      ? [node(3, 'price:5;quantity:500 MB'), node(4, 'price:?;quantity:7 GB')]
      : [
          node(7, 'price:40;quantity:2,5 Go'),
          node(5, 'price:90;quantity:10 GB'),
          node(6, 'price:18;quantity:1 GB'),
        ];
  const store = open('data');
  await store.start({ _bot: 'true', amount, ...(unit && { 'amount.unit': unit }) });
  expect(store.receiverChoice.receiver.value?.msisdn).toBe(MYSELF);
  expect(offersOf(store)?.picked.value?.node.data.quantity).toBe(expected);
  expect(vi.mocked(pay).mock.calls).toHaveLength(expected ? 1 : 0);
});

test.each([true, false])(
  'the assistant asks nothing of a customer who has gone on meanwhile, on the same page: %s',
  async (isInSight) => {
    const late = lateAnswer<object[]>();
    answers['/services/DATA,BY_ZMY/tag'] = [group(1), group(2)];
    answers['/services'] = ({ query }: { query: { msisdn: string } }) =>
      query.msisdn === MYSELF ? late.answer : [node(4, 'price:90;quantity:1 GB')];
    const store = open('data');
    const started = store.start({ _bot: 'true', amount: '1' }, () => isInSight);
    await vi.waitFor(() => expect(offersOf(store)).toBeDefined());
    if (isInSight) {
      const { offers } = (await store.receiverChoice.choose({ msisdn: FRIEND }))!;
      const [week] = offers.nodes.value;
      await offers.open(week!);
      offers.pick(offers.read(week!.children.value![0]!)!);
    }
    late.send([node(3, 'price:18;quantity:1 GB')]);
    await started;
    expect(pay).not.toHaveBeenCalled();
  },
);

test('only an offer that is on the screen can be bought, and only for the number that it was offered to', async () => {
  answers['/services/DATA,BY_ZMY/tag'] = [group(1), group(2)];
  answers['/services'] = ({ query }: { query: { parent: string } }) => [
    node(query.parent === '1' ? 3 : 4, 'price:5'),
  ];
  const store = open('data');
  await store.receiverChoice.choose({ msisdn: MYSELF });
  const offers = offersOf(store)!;
  const [week, month] = offers.nodes.value;
  await offers.open(week!);
  offers.pick(offers.read(week!.children.value![0]!)!);
  await offers.open(month!);
  expect(offers.picked.value).toBeUndefined();
  await offers.open(week!);
  expect(offers.picked.value?.price).toBe(5);

  await store.receiverChoice.choose({ msisdn: FRIEND });
  await store.submit();
  expect(pay).not.toHaveBeenCalled();
});

test('for which country a pass is stands in the last look and on the receipt', async () => {
  answers['/services/PACKAGES.INTERNATIONAL,ZONES/tag'] = [group(1)];
  answers['/services'] = ({ query }: { query: { parent: string } }) =>
    query.parent === '1' ? [{ ...group(2), title: 'Namibia' }] : [node(3, 'price:5')];
  const store = open('travel');
  const { offers } = (await store.receiverChoice.choose({ msisdn: MYSELF }))!;
  const [zone] = offers.nodes.value;
  await offers.open(zone!);
  const [country] = zone!.children.value!;
  await offers.open(country!, 1);
  offers.pick(offers.read(country!.children.value![0]!)!);
  await store.submit();
  const { summary, order } = vi.mocked(pay).mock.lastCall![0];
  const place = ['BUY_FORFAIT_AND_DATA.INTF_CHOOSE_SUBZONE', 'Namibia'];
  expect((summary as VNode).props).toMatchObject({ details: [place] });
  expect(order(payerOf('ZMY')).done).toMatchObject({ details: [place, expect.anything()] });
});

test.each<[BundleRangeName, string]>([
  ['data', '/services'],
  ['mix', '/services/DALVO,NATIONAL,BY_ZMY/tag'],
])('after a refusal the offers of %s show what they cost by now', async (range, path) => {
  answers['/services/DATA,BY_ZMY/tag'] = [group(1)];
  answers[path] = [node(3, 'price:5')];
  vi.mocked(pay).mockResolvedValue('refused');
  const store = open(range);
  const { offers } = (await store.receiverChoice.choose({ msisdn: FRIEND }))!;
  const shown = () => offers.opened.value[0]?.children.value ?? offers.nodes.value;
  await vi.waitFor(() => expect(shown()).toMatchObject([{ id: '3' }]));
  offers.pick(offers.read(shown()[0]!)!);
  answers[path] = [node(3, 'price:6')];
  await store.submit();
  expect(offersOf(store)?.picked.value?.price).toBe(6);
});

test('where a refused bundle was the last one, the page says so in place of what it had', async () => {
  const path = '/services/DALVO,NATIONAL,BY_ZMY/tag';
  answers[path] = [node(3, 'price:5')];
  vi.mocked(pay).mockResolvedValue('refused');
  const store = open('mix');
  const { offers } = (await store.receiverChoice.choose({ msisdn: FRIEND }))!;
  offers.pick(offers.read(offers.nodes.value[0]!)!);
  answers[path] = [];
  await store.submit();
  const { receiver, problem, typed } = store.receiverChoice;
  expect([receiver.value, typed.value]).toEqual([undefined, FRIEND]);
  expect(problem.value).toBe('BUY_FORFAIT_AND_DATA.NOTHING_FOR_NUMBER');
});

test.each([
  ['nothing on offer', [], 'BUY_FORFAIT_AND_DATA.NOTHING_FOR_NUMBER'],
  ['no answer', new TypeError('offline'), 'BUY_FORFAIT_AND_DATA.OFFERS_FAILED'],
])('a number with %s stays in its field: %s', async (_case, answer, problem) => {
  answers['/services/DALVO,NATIONAL,BY_ZMY/tag'] = answer;
  const { receiverChoice } = open('mix');
  await receiverChoice.choose({ msisdn: FRIEND });
  expect([receiverChoice.problem.value, receiverChoice.receiver.value]).toEqual([problem, undefined]);
});

test.each([
  ['amount:7;price:5', '6', 7],
  ['price:5', '6', 6],
  ['price:5', 'Nettora 60', 5],
])('with "%s" and the title "%s" a package costs %i', (data, title, price) => {
  const children = new Loaded(async () => []);
  const fields = Object.fromEntries(data.split(';').map((field) => field.split(':')));
  const offer = readOffer({ id: '9', title, data: fields, ipp: 'A', children }, 'amount');
  expect(offer?.price).toBe(price);
});

test.each([
  ['its packages', { type: 'HOME' }, [node(3, 'price:5')], undefined],
  ['no packages', {}, [], 'SERVICES_NAME.NO_PACKAGES'],
  ['no such box', new ApiError('CODE:X;MESSAGE:Non', 400), [], 'HOME_INTERNET.NUMBER_NOT_ALLOWED'],
  ['no answer', new ApiError('Pas de connexion', 0), [], 'Pas de connexion'],
])('a box at home gets %s', async (_case, client, packages, problem) => {
  answers['/cbw/home-internet/client'] = client;
  answers['/services/NETTORA,DATA,HOME/tag'] = packages;
  answers['/services/NETTORA,DATA,/tag'] = packages;
  const { receiverChoice } = open('nettora');
  receiverChoice.type('NT 391-2345');
  expect(receiverChoice.isNumberTyped.value).toBe(true);
  await receiverChoice.chooseTyped();
  expect(receiverChoice.problem.value).toBe(problem);
  expect(receiverChoice.receiver.value?.msisdn).toBe(problem ? undefined : 'NT3912345');
});
