import { WRONG_FEE } from '../calls/checkFee';
import { checkService } from '../calls/checkService';
import { ownPurse } from '../calls/takePayment';
import { feeFor, type Tariff } from '../endpoints/tariffs';
import type { Texts } from '../world/Refusal';
import { button, column, computed, dynamic, gap, padded, row, share, text } from './elements';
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
  price: Price;
  /** What the function needs to know, beside the "wallet" that pays, the "fee" and the "pin". */
  body: string;
  /** What the receipt shows as well: needs a "title", a "target" and a "targetName". */
  receipt: string;
  /** What the page has to know if no answer comes, since the script ends then: runs as the payment goes out. */
  sending?: string;
  /** What follows a refusal, once it has been read. */
  refused?: string;
}

const SUMS = {
  AMOUNT: { fr: 'Montant', en: 'Amount' },
  FEE: { fr: 'Frais', en: 'Fee' },
  TOTAL: { fr: 'Total', en: 'Total' },
};

/** Of every page that takes money. */
export const PAYING_TEXTS: Readonly<Record<string, Texts>> = {
  ...SUMS,
  AMOUNT_TYPED: { fr: 'Montant en pula', en: 'Amount in pula' },
  NO_AMOUNT: { fr: 'Entrez un montant.', en: 'Enter an amount.' },
  AMOUNT_TOO_LONG: { fr: 'Ce montant est trop grand.', en: 'This amount is too large.' },
  PAYING: { fr: 'Paiement en cours', en: 'Paying' },
  PIN: { fr: 'Votre code secret pour payer {total} à {payee}', en: 'Your PIN to pay {total} to {payee}' },
  NO_FEE: {
    fr: 'Nous ne connaissons pas les frais de ce montant. Vérifiez le montant et votre connexion, puis réessayez.',
    en: 'We don’t know the fee for this amount. Check the amount and your connection, then try again.',
  },
  STAYED: { fr: 'Aucun argent n’est parti.', en: 'No money has left your account.' },
  UNKNOWN: {
    fr: 'Pas de réponse claire : nous ne savons pas si le paiement est passé. Avant de recommencer, regardez s’il est dans « Mes opérations ».',
    en: 'No clear answer, so we don’t know whether the payment went through. Before you try again, check whether it’s in “My transactions”.',
  },
};

/** By which the app and the platform reckon a fee. */
type Price = readonly [Tariff, service: string];

const feeScript = (amount: string, [code, service]: Price): string =>
  `getFees({amount: ${amount}, code: '${code}', service: '${service}'})`;

/** What a form does when its amount changes. Nothing costs nothing: the list of fees has no row for it. */
export const reckonScript = (price: Price): string => `
  amount = toNumber(form_amount()) ?? 0
  stateSet('amount', amount)
  stateSet('fee', if (amount > 0) ${feeScript('amount', price)} else 0)`;

/** In whole pula. With room for more digits than there may be: cut to size, a pasted amount would be gone, or another. */
export const amountField = (mostDigits: number): Element => ({
  type: 'TextField',
  name: 'amount',
  labelText: '%AMOUNT_TYPED',
  mask: 'money::16',
  inputmode: 'numeric',
  validator: {
    required: { value: true },
    maxLength: { value: mostDigits, message: '%AMOUNT_TOO_LONG' },
    expr: { value: 'toNumber(_value) > 0', message: '%NO_AMOUNT' },
  },
});

/**
 * A last look, the PIN, the payment, and its receipt. After a wrong PIN it is asked again. The order names the account and
 * the fee that the customer has agreed to; refused for an old one, the form shows that of today. What can't be paid
 * exactly, such as half a thebe, is rounded before the customer sees it.
 */
export const payScript = ({
  call,
  payee,
  about,
  amount,
  price,
  body,
  receipt,
  sending = '',
  refused = '',
}: Paying): string => `
  answer = null
  _RET_ = null
  sum = numberRound(100 * (${amount})) / 100
  fee = ${feeScript('sum', price)}
  if (fee == null) {
    alert(translate('NO_FEE'), translate('FEE'))
  } else {
    stateSet('fee', fee)
    modal('LAST_LOOK', {payment: {payee: ${payee}, about: ${about}, amount: sum, fee: fee}}, {bottomModal: true, dismissible: true, draggable: true})
  }
  wallet = if (fee != null) _RET_['wallet']
  asks = wallet != null
  while (asks) {
    asks = false
    pins = getPin(translate('PIN', {total: toCurrency(sum + fee), payee: ${payee}}))
    if (pins[0] != null) {
      order = ${body}
      mapPut(order, 'wallet', wallet)
      mapPut(order, 'fee', fee)
      mapPut(order, 'pin', pins[2])
      loading(translate('PAYING'))
      ${sending}
      answer = apiCall('${call}', order)
      back()
      done = answer['body']
      if (answer['outcome'] == 'sent') {
        receipt = ${receipt}
        mapPut(receipt, 'amount', sum)
        mapPut(receipt, 'fees', fee)
        mapPut(receipt, 'total', sum + fee)
        mapPut(receipt, 'txnId', done['id'])
        mapPut(receipt, 'walletId', wallet)
        mapPut(receipt, 'payedWith', 'ZMX')
        showWuruResume(receipt)
        back()
      } else if (answer['outcome'] == 'unknown') {
        alert(translate('UNKNOWN'), if (answer['message']) answer['message'])
      } else if (isMap(done) && done['code'] == 'INVALID_PIN') {
        asks = true
      } else if (answer['reason'] != null) {
        showWuruError(answer['reason'] + '\\n' + translate('STAYED'))
        stateSet('fee', ${feeScript('sum', price)})
        ${refused}
      }
    }
  }`;

/**
 * A link to the page says nothing of who is paid, since whatever it says is a text: whoever follows it is led to the
 * choice, or only away. Draws nothing.
 */
export const leadToChoice = (input: string, service?: string): Element => ({
  type: 'VisibilityControl',
  when: `
    if (!isMap(INPUT['${input}'])) {
      ${service ? `push('${service}', {})` : ''}
      back()
    }
    false`,
  child: text(''),
});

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

/** Two of them fit beside each other on the smallest phone. */
const WITH_LARGE_LETTERS = { shape: 12, padding: '4,8,4,8' };

/** Nobody is asked for the PIN without it. It hands back the "wallet" that pays, once the customer has agreed. */
export const lastLook: MiniPage = {
  code: 'LAST_LOOK',
  name: '%TITLE',
  texts: {
    ...SUMS,
    TITLE: { fr: 'Confirmez le paiement', en: 'Confirm the payment' },
    BACK: { fr: 'Retour', en: 'Back' },
    CONTINUE: { fr: 'Continuer', en: 'Continue' },
  },
  screen: {
    type: 'Root',
    backgroundColor: 'theme:surface',
    body: padded(
      '20,20,20,0',
      column(
        leadToChoice('payment'),
        { type: 'Text', data: '%TITLE', textAlign: 'center', style: { fontSize: 16, fontWeight: 'bold' } },
        gap(16),
        {
          type: 'Container',
          color: 'theme:primary:0.12',
          shape: { borderRadius: '12,12,12,12' },
          padding: '16,12,16,12',
          child: column(
            dynamic("INPUT['payment']['payee']", { fontWeight: 'bold' }),
            dynamic("INPUT['payment']['about']"),
          ),
        },
        gap(20),
        sums("INPUT['payment']['amount']", "INPUT['payment']['fee']"),
        gap(20),
        {
          type: 'WuruChooseWallet',
          amount: computed("INPUT['payment']['amount'] + INPUT['payment']['fee']"),
          checkBalance: false,
          // Its PIN doesn't open the airtime.
          addTelco: false,
          onLowBalance: "stateSet('wallet', if (!_lowBalance) _selectedWallet)",
        },
      ),
    ),
    // In sight, however many accounts there are.
    bottom: padded(
      '8,0,8,8',
      row(
        share(button('%BACK', 'back()', { ...WITH_LARGE_LETTERS, fill: 'outline' })),
        { type: 'SizedView', width: 12 },
        share({
          type: 'Stated',
          child: button('%CONTINUE', "mapPut(OUTPUT, 'wallet', stateGet('wallet')); back()", {
            ...WITH_LARGE_LETTERS,
            disableIf: "stateGet('wallet') == null",
          }),
        }),
      ),
    ),
  },
};

interface Bill {
  /** As histories name it. */
  payee: string;
  amount: unknown;
  price: Price;
  reason: string;
  /** What `payScript` sends with each order. */
  order: Readonly<Record<string, unknown>>;
}

/** Takes the money from the wallet that whoever calls has chosen. */
export function takeBill(
  { payee, amount: given, price, reason, order: { wallet, fee: agreed, pin } }: Bill,
  { world, msisdn, app }: Caller,
): { id: string } {
  const session = world.sessions.findOf(msisdn, pin);
  if (!session) throw new Error('Nobody is signed in with this number');
  const from = ownPurse(session.customer, String(wallet));
  checkService(app.code, from, app.tag?.split(';'));
  world.sessions.checkPin(session, pin);
  const amount = Math.round(100 * Number(given)) / 100;
  const fee = feeFor(amount, ...price);
  if (fee !== Number(agreed)) throw WRONG_FEE;
  const { id } = world.ledger.pay(from, payee, { service: 'BILLPAY', amount, fee, reason });
  return { id };
}
