import { feeFor } from '../../endpoints/tariffs';
import { Refusal, type Texts } from '../../world/Refusal';
import type { World } from '../../world/World';
import { button, card, column, gap, page } from '../elements';
import type { MiniApp, MiniPage } from '../MiniApp';
import { leadToChoice, PAYING_TEXTS, payScript, sums, takeBill } from '../paying';
import { type Account, accountOf, accountsOf } from './accounts';
import { choosingAccount, chosenHouse, fact } from './choosingAccount';

const COMPANY = 'Botswana Water';
/** How its customers' numbers begin. */
const CUSTOMERS = '5';
const PULA_PER_CUBIC_METRE = 13.3;
const PRICE = ['BILLPAY', 'BILLS'] as const;

const NOTHING_DUE: Texts = { fr: 'Rien à payer ce mois-ci', en: 'Nothing to pay this month' };
const PAID_ALREADY = new Refusal('PAID_ALREADY', {
  fr: 'Cette facture est déjà payée.',
  en: 'This bill has been paid already.',
});
/** Whoever looked at it on the last day of a month may pay on the first of the next. */
const ANOTHER_BILL = new Refusal('ANOTHER_BILL', {
  fr: 'Une nouvelle facture est arrivée entre-temps.',
  en: 'A new bill has arrived in the meantime.',
});

const choosing = choosingAccount({
  code: 'WATER',
  name: 'Water',
  title: { fr: 'Eau', en: 'Water' },
  icon: 'water-outline',
  call: 'water.bills',
  mask: '00 0000 0000 0000',
  about:
    "if (house['due'] > 0) translate('DUE', {amount: toCurrency(house['due']), day: dateFormat(house['day'], 'd MMMM')}) else translate('NOTHING_DUE')",
  open: "if (house['due'] > 0) { push('WATER_PAY', {house: house}); stateSet('paid', now()); } else toast(translate('NOTHING_DUE'))",
  texts: {
    OTHER: { fr: 'Un autre numéro de client', en: 'Another customer number' },
    HINT: { fr: 'En haut de la facture', en: 'At the top of the bill' },
    DUE: { fr: '{amount} avant le {day}', en: '{amount} before {day}' },
    NOTHING_DUE,
  },
});

const pay: MiniPage = {
  code: 'WATER_PAY',
  name: 'Pay for water',
  init: "stateSet('fee', INPUT['house']['fee'])",
  texts: {
    ...PAYING_TEXTS,
    TITLE: choosing.title,
    BILL: { fr: 'Facture', en: 'Bill' },
    USED: { fr: 'Consommation', en: 'Water used' },
    DAY: { fr: 'À payer avant le', en: 'To pay before' },
    PAY: { fr: 'Payer', en: 'Pay' },
    NUMBER: { fr: 'Numéro de client', en: 'Customer number' },
    PAID: { fr: 'Facture payée', en: 'Bill paid' },
  },
  screen: page(
    '%TITLE',
    column(
      leadToChoice('house', 'WATER'),
      chosenHouse('water-outline'),
      gap(16),
      card(
        column(
          fact('%BILL', "dateFormat(INPUT['house']['month'], 'MMMM yyyy')"),
          gap(8),
          fact('%USED', "INPUT['house']['used'] + ' m³'"),
          gap(8),
          fact('%DAY', "dateFormat(INPUT['house']['day'], 'd MMMM')"),
        ),
      ),
      gap(16),
      { type: 'Stated', child: card(sums("INPUT['house']['due']", "stateGet('fee')")) },
    ),
    button(
      '%PAY',
      `house = INPUT['house']${payScript({
        call: 'water.pay',
        payee: `'${COMPANY}'`,
        about: "house['holder'] + ', ' + house['place']",
        amount: "house['due']",
        price: PRICE,
        body: "{number: house['number'], month: house['month'], amount: sum}",
        refused: "if (contains(['PAID_ALREADY', 'ANOTHER_BILL'], done['code'])) back()",
        receipt:
          "{title: translate('PAID'), target: house['shown'], targetName: translate('NUMBER'), details: [{label: translate('BILL'), value: dateFormat(house['month'], 'MMMM yyyy')}]}",
      })}`,
      { shape: 12 },
    ),
  ),
};

/** The last month's, until somebody has paid it this month. */
function billOf(world: World, account: Account) {
  const now = new Date(world.now());
  const dayOf = (month: number, day: number) =>
    new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() + month, day)).toISOString().slice(0, 10);
  const isPaid = world.ledger
    .history(COMPANY)
    .some(({ reason, date }) => reason === account.number && date.toISOString() >= dayOf(0, 1));
  const used = 6 + (Number(account.number) % 11);
  const due = isPaid ? 0 : Math.round(used * PULA_PER_CUBIC_METRE * 100) / 100;
  return {
    ...account,
    used,
    due,
    fee: feeFor(due, ...PRICE),
    month: dayOf(-1, 1),
    day: dayOf(1, 5),
  };
}

/** The bill of a month, for the whole sum. */
export const water: MiniApp = {
  ...choosing,
  icon: 'icons/water-outline.svg',
  tag: 'BILLERS',
  weight: 2,
  pages: [pay],
  functions: {
    'water.bills': ({ number }, { world, msisdn }) => {
      const accounts = number
        ? [accountOf(world, CUSTOMERS, number)]
        : accountsOf(world.customer(msisdn), CUSTOMERS);
      return accounts.map((account) => billOf(world, account));
    },
    'water.pay': ({ number, month, amount, ...order }, caller) => {
      const bill = billOf(caller.world, accountOf(caller.world, CUSTOMERS, number));
      if (!bill.due) throw PAID_ALREADY;
      if (month !== bill.month || Number(amount) !== bill.due) throw ANOTHER_BILL;
      return takeBill({ payee: COMPANY, amount, price: PRICE, reason: bill.number, order }, caller);
    },
  },
};
