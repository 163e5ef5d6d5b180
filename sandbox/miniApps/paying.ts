import { feeFor, type Tariff } from '../endpoints/tariffs';
import { MAIN_WALLET } from '../Ledger';
import type { Texts } from '../Refusal';
import { button, column, dynamic, gap, padded, row, share, text } from './elements';
import type { Caller, Element, MiniPage } from './MiniApp';

/** The scripts that tell what is paid: each gives one value. */
interface Paying {
  /** The function on the platform that takes the money. */
  call: string;
  /** Who gets it. */
  payee: string;
  /** For what, in a few words. */
  about: string;
  amount: string;
  /** What the function needs to know, beside the PIN. */
  body: string;
  /** What the receipt shows as well: needs a "title", a "target" and a "targetName". */
  receipt: string;
}

const SUMS = {
  AMOUNT: { fr: 'Montant', en: 'Amount' },
  FEE: { fr: 'Frais', en: 'Fee' },
  TOTAL: { fr: 'Total', en: 'Total' },
};

/** Of every page that takes money. */
export const PAYING_TEXTS: Readonly<Record<string, Texts>> = {
  ...SUMS,
  AMOUNT_TYPED: { fr: 'Montant en pulas', en: 'Amount in pula' },
  LANGUAGE: { fr: 'fr', en: 'en' },
  PAYING: { fr: 'Paiement en cours', en: 'Paying' },
  PIN: { fr: 'Votre code secret pour payer', en: 'Your PIN to pay' },
  UNKNOWN: {
    fr: 'Nous ne savons pas si le paiement est passé. Regardez dans « Mes opérations » avant de recommencer.',
    en: 'We don’t know whether the payment went through. Look at “My transactions” before you try again.',
  },
};

/** A last look, the PIN, the payment, and its receipt. The page's state holds the "fee". */
export const payScript = ({ call, payee, about, amount, body, receipt }: Paying): string => `
  sum = ${amount}
  modal('LAST_LOOK', {payee: ${payee}, about: ${about}, amount: sum, fee: stateGet('fee')}, {bottomModal: true, dismissible: true, draggable: true})
  pins = if (_RET_['agreed'] == true) getPin(translate('PIN')) else [null]
  if (pins[0] != null) {
    order = ${body}
    mapPut(order, 'pin', pins[2])
    loading(translate('PAYING'))
    answer = apiCall('${call}', order)
    back()
    if (answer['status'] == 'OK') {
      done = answer['body']
      receipt = ${receipt}
      mapPut(receipt, 'amount', sum)
      mapPut(receipt, 'fees', done['fee'])
      mapPut(receipt, 'total', sum + done['fee'])
      mapPut(receipt, 'txnId', done['id'])
      mapPut(receipt, 'pin', pins[2])
      showWuruResume(receipt)
      back()
    } else if (isMap(answer['message'])) {
      showWuruError(answer['message'][translate('LANGUAGE')])
    } else {
      alert(translate('UNKNOWN'))
    }
  }`;

const sum = (label: string, value: string, style = {}): Element =>
  row(text(label, style), { type: 'Spacer', flex: 1 }, dynamic(`toCurrency(${value})`, style));

/** What is paid, what that costs, and both together. */
export const sums = (amount: string, fee: string): Element =>
  column(
    sum('%AMOUNT', amount),
    gap(8),
    sum('%FEE', fee),
    { type: 'Divider', height: 24 },
    sum('%TOTAL', `${amount} + ${fee}`, { fontWeight: 'bold', fontSize: 18 }),
  );

/** Nobody is asked for the PIN without it. */
export const lastLook: MiniPage = {
  code: 'LAST_LOOK',
  name: 'Last look',
  texts: {
    ...SUMS,
    TITLE: { fr: 'Confirmez le paiement', en: 'Confirm the payment' },
    BACK: { fr: 'Retour', en: 'Back' },
    CONTINUE: { fr: 'Continuer', en: 'Continue' },
  },
  screen: padded(
    '20,8,20,16',
    column(
      { type: 'Text', data: '%TITLE', textAlign: 'center', style: { fontSize: 16, fontWeight: 'bold' } },
      gap(16),
      {
        type: 'Container',
        color: 'theme:primary:0.12',
        shape: { borderRadius: '12,12,12,12' },
        padding: '16,12,16,12',
        child: column(dynamic("INPUT['payee']", { fontWeight: 'bold' }), dynamic("INPUT['about']")),
      },
      gap(20),
      sums("INPUT['amount']", "INPUT['fee']"),
      gap(24),
      row(
        share(button('%BACK', 'back()', { fill: 'outline', shape: 12 })),
        { type: 'SizedView', width: 12 },
        share(button('%CONTINUE', "mapPut(OUTPUT, 'agreed', true); back()", { shape: 12 })),
      ),
    ),
  ),
};

interface Bill {
  payee: string;
  amount: unknown;
  /** By which the app reckons the fee, too. */
  tariff: readonly [Tariff, service: string];
  reason: string;
  /** As the app has hidden it. */
  pin: unknown;
}

/** Takes the money from the main wallet of whoever calls. */
export function takeBill(
  { payee, amount: given, tariff, reason, pin }: Bill,
  { world, msisdn }: Caller,
): { id: string; fee: number } {
  const session = world.findSessionOf(msisdn, pin);
  if (!session) throw new Error('Nobody is signed in with this number');
  world.checkPin(session, pin);
  const amount = Number(given);
  const fee = feeFor(amount, ...tariff);
  const from = { msisdn, wallet: MAIN_WALLET };
  const { id } = world.ledger.pay(from, payee, { service: tariff[0], amount, fee, reason });
  return { id, fee };
}
