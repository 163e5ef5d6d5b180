import {
  button,
  card,
  column,
  computed,
  dynamic,
  gap,
  loaded,
  padded,
  page,
  row,
  share,
  text,
} from '../elements';
import type { Element, MiniApp, MiniPage } from '../MiniApp';
import { amountField, leadToChoice, PAYING_TEXTS, payScript, reckonScript, sums, takeBill } from '../paying';
import { accountOf, accountsOf } from './accounts';
import { choosingAccount, chosenHouse } from './choosingAccount';

const COMPANY = 'Botswana Power';
/** How its meters' numbers begin. */
const METERS = '14';
const PRICE = ['BILLPAY', 'BILLS'] as const;
const PULA_PER_KWH = 1.6;
const CODES_SHOWN = 3;
const USUAL = [20, 50, 100, 200];

const choosing = choosingAccount({
  code: 'ELECTRICITY',
  name: 'Electricity',
  title: { fr: 'Électricité', en: 'Electricity' },
  icon: 'flash-outline',
  call: 'power.meters',
  mask: '000 0000 0000 0000',
  about: "house['place']",
  open: "push('ELECTRICITY_BUY', {house: house})",
  texts: {
    OTHER: { fr: 'Un autre compteur', en: 'Another meter' },
    HINT: { fr: 'Les 11 chiffres du compteur', en: 'The meter’s 11 digits' },
  },
});

/** How often the app looks by itself for a code whose payment may still be under way. */
const LOOKS = 30;
const LOOK_EVERY_MS = 10_000;

/**
 * The customer's last ones for this meter: an answer may have got lost, and with it a code that was paid for. The state
 * "awaitedSince" is when that payment began: an older code is not the one.
 */
const lastCodes = loaded({
  keys: 'looks',
  variableName: 'bought',
  loader: `
    look = stateGet('looks') ?? 0
    answer = apiCall('power.codes', {meter: INPUT['house']['number']})
    isRead = answer['status'] == 'OK'
    codes = if (isRead) answer['body'] else stateGet('codes') ?? []
    newest = if (length(codes) > 0) codes[0]['date'] else 0
    isMissing = newest < (stateGet('awaitedSince') ?? 0)
    stateSet({
      codes: codes,
      answered: look,
      problem: if (!isRead) translate('UNREAD') else if (isMissing) translate('AWAITED') else null
    })
    codes`,
  child: {
    type: 'ListTile',
    title: dynamic("bought['code']", { fontWeight: 'bold' }),
    subtitle: dynamic("toCurrency(bought['amount']) + ', ' + dateFormat(bought['date'], 'd MMMM, HH:mm')"),
  },
  way: button('%LOOK', `stateSet('looks', ${LOOKS})`, { fill: 'outline', shape: 12 }),
});

/** Waits for each answer: one that a newer look has overtaken is not drawn. */
const lookingAgain: Element = {
  type: 'Interval',
  interval: LOOK_EVERY_MS,
  updater: `
    looks = stateGet('looks') ?? 0
    if (looks > 0 && stateGet('answered') == looks) {
      stateSet('looks', looks - 1)
    }`,
  child: gap(0),
};

const buy: MiniPage = {
  code: 'ELECTRICITY_BUY',
  name: 'Buy electricity',
  init: 'stateSet({amount: 0, fee: 0})',
  texts: {
    ...PAYING_TEXTS,
    TITLE: choosing.title,
    UNITS: { fr: 'Environ {units} kWh', en: 'About {units} kWh' },
    BUY: { fr: 'Acheter', en: 'Buy' },
    METER: { fr: 'Compteur', en: 'Meter' },
    BOUGHT: { fr: 'Électricité achetée', en: 'Electricity bought' },
    CODES: { fr: 'Vos derniers codes', en: 'Your last codes' },
    UNKNOWN: {
      fr: 'Pas de réponse claire : nous ne savons pas si le paiement est passé. S’il est passé, votre code arrive en bas de cette page, parfois après quelques minutes. Attendez avant de recommencer.',
      en: 'No clear answer, so we don’t know whether the payment went through. If it did, your code will come at the bottom of this page, sometimes after a few minutes. Wait before you try again.',
    },
    AWAITED: {
      fr: 'Pas encore de nouveau code. Il peut arriver quelques minutes après le paiement.',
      en: 'No new code yet. It may come a few minutes after the payment.',
    },
    UNREAD: {
      fr: 'Vos derniers codes ne peuvent pas s’afficher. Vérifiez votre connexion.',
      en: 'Your last codes can’t be shown. Check your connection.',
    },
    LOOK: { fr: 'Chercher mes codes', en: 'Look for my codes' },
    LATER: {
      fr: 'Votre code arrive. Pour le voir, ouvrez « Électricité », puis ce compteur.',
      en: 'Your code is on its way. To see it, open “Electricity”, then this meter.',
    },
    KEPT: { fr: 'Retrouver ce code', en: 'Find this code again' },
    PLACE: { fr: '« Électricité », puis ce compteur', en: '“Electricity”, then this meter' },
    CODE: { fr: 'À taper sur le compteur', en: 'Type this on the meter' },
  },
  screen: page(
    '%TITLE',
    column(
      leadToChoice('house', 'ELECTRICITY'),
      chosenHouse('flash-outline'),
      gap(20),
      {
        type: 'Form',
        id: 'power',
        onChange: reckonScript(PRICE),
        child: column(amountField(5)),
      },
      gap(12),
      row(
        ...USUAL.flatMap((amount, index) => [
          ...(index ? [{ type: 'SizedView', width: 8 }] : []),
          share(
            button(computed(`toCurrency(${amount})`), `form_set_amount('${amount}')`, {
              fill: 'outline',
              shape: 12,
              // All four fit on the smallest phone, with large letters too.
              padding: '4,8,4,8',
            }),
          ),
        ]),
      ),
      gap(20),
      {
        type: 'Stated',
        child: card(
          column(
            sums("stateGet('amount')", "stateGet('fee')"),
            gap(8),
            dynamic(`translate('UNITS', {units: numberRound(stateGet('amount') / ${PULA_PER_KWH})})`),
          ),
        ),
      },
      {
        type: 'Controller',
        visibility: { when: "length(stateGet('codes') ?? []) > 0" },
        child: padded('16,24,16,0', text('%CODES', { fontWeight: 'w500' })),
      },
      lastCodes,
      lookingAgain,
    ),
    button(
      '%BUY',
      `
      form = power_data()
      house = INPUT['house']
      begun = currentMillis()
      awaited = stateGet('awaitedSince')
      if (power_is_valid()) {${payScript({
        call: 'power.buy',
        payee: `'${COMPANY}'`,
        about: "house['holder'] + ', ' + house['place']",
        amount: "toNumber(form['amount'])",
        price: PRICE,
        sending: `stateSet({awaitedSince: begun, looks: ${LOOKS}})`,
        body: "{meter: house['number'], amount: sum}",
        receipt:
          "{title: translate('BOUGHT'), target: house['shown'], targetName: translate('METER'), token: done['code'] ?? translate('LATER'), tokenName: if (done['code'] != null) translate('CODE') else null, tokenShareText: done['code'], details: if (done['code'] != null) [{label: translate('KEPT'), value: translate('PLACE')}]}",
      })}
      if (answer != null && answer['outcome'] != 'unknown') stateSet({awaitedSince: awaited, looks: if (awaited == null) 0 else ${LOOKS}})
      }`,
      { shape: 12 },
    ),
  ),
};

/** Twenty digits, without which the meter lets no current through. */
function codeOf(paymentId: string): string {
  const code = 48_261_509_377_400_000_000n + BigInt(paymentId.replace(/\D/g, '')) * 91_764_013n;
  return String(code).replace(/\B(?=(\d{4})+$)/g, ' ');
}

/** Current for a meter that is paid in advance. */
export const electricity: MiniApp = {
  ...choosing,
  icon: 'icons/flash-outline.svg',
  tag: 'BILLERS',
  weight: 1,
  pages: [buy],
  functions: {
    'power.meters': ({ number }, { world, msisdn }) =>
      number ? [accountOf(world, METERS, number)] : accountsOf(world.customer(msisdn), METERS),
    'power.buy': ({ meter, amount, ...order }, caller) => {
      const { number } = accountOf(caller.world, METERS, meter);
      const { id } = takeBill({ payee: COMPANY, amount, price: PRICE, reason: number, order }, caller);
      return { id, code: codeOf(id) };
    },
    'power.codes': ({ meter }, { world, msisdn }) =>
      world.ledger
        .history(msisdn)
        .filter(({ to, reason }) => to.msisdn === COMPANY && reason === meter)
        .slice(0, CODES_SHOWN)
        .map(({ id, amount, date }) => ({ code: codeOf(id), amount, date: date.getTime() })),
  },
};
