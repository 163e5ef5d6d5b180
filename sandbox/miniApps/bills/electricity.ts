import { button, card, column, computed, dynamic, gap, page, row, share } from '../elements';
import type { MiniApp, MiniPage } from '../MiniApp';
import { lastLook, PAYING_TEXTS, payScript, sums, takeBill } from '../paying';
import { accountOf, accountsOf } from './accounts';
import { choosingAccount, chosenHouse } from './choosingAccount';

const COMPANY = 'Botswana Power';
/** How its meters' numbers begin. */
const METERS = '14';
const PULA_PER_KWH = 1.6;
const USUAL = [20, 50, 100, 200];

const choosing = choosingAccount({
  code: 'ELECTRICITY',
  name: 'Electricity',
  title: { fr: 'Électricité', en: 'Electricity' },
  icon: 'flash',
  call: 'power.meters',
  mask: '000 0000 0000',
  about: "house['place']",
  open: "push('ELECTRICITY_BUY', {house: house})",
  texts: {
    OTHER: { fr: 'Un autre compteur', en: 'Another meter' },
    HINT: { fr: 'Les 11 chiffres du compteur', en: 'The meter’s 11 digits' },
  },
});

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
    CODE: { fr: 'À taper sur le compteur', en: 'Type this on the meter' },
  },
  screen: page(
    '%TITLE',
    column(
      chosenHouse('flash'),
      gap(20),
      {
        type: 'Form',
        id: 'power',
        onChange: `
          amount = toNumber(form_amount() ?? '0')
          stateSet('amount', amount)
          stateSet('fee', getFees({amount: amount, code: 'BILLPAY', service: 'BILLS'}))`,
        child: column({
          type: 'TextField',
          name: 'amount',
          labelText: '%AMOUNT_TYPED',
          mask: 'money: :5',
          inputmode: 'numeric',
          validator: { required: { value: true } },
        }),
      },
      gap(12),
      row(
        ...USUAL.flatMap((amount, index) => [
          ...(index ? [{ type: 'SizedView', width: 8 }] : []),
          share(
            button(computed(`toCurrency(${amount})`), `form_set_amount('${amount}')`, {
              fill: 'outline',
              shape: 12,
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
    ),
    button(
      '%BUY',
      `
      house = INPUT['house']
      if (power_is_valid()) {${payScript({
        call: 'power.buy',
        payee: `'${COMPANY}'`,
        about: "house['holder'] + ', ' + house['place']",
        amount: 'toNumber(form_amount())',
        body: "{meter: house['number'], amount: sum}",
        receipt:
          "{title: translate('BOUGHT'), target: house['shown'], targetName: translate('METER'), token: done['code'], tokenName: translate('CODE'), tokenShareText: done['code']}",
      })}
      }`,
      { shape: 12 },
    ),
  ),
};

/** Twenty digits, without which the meter lets no current through. */
function newCode(paymentId: string): string {
  const code = 48_261_509_377_400_000_000n + BigInt(paymentId.replace(/\D/g, '')) * 91_764_013n;
  return String(code).replace(/\B(?=(\d{4})+$)/g, ' ');
}

/** Current for a meter that is paid in advance. */
export const electricity: MiniApp = {
  ...choosing,
  icon: 'icons/flash.svg',
  tag: 'BILLERS',
  weight: 1,
  pages: [buy, lastLook],
  functions: {
    'power.meters': ({ number }, { world, msisdn }) =>
      number ? [accountOf(world, METERS, number)] : accountsOf(world.customer(msisdn), METERS),
    'power.buy': ({ meter, amount, pin }, caller) => {
      const { number } = accountOf(caller.world, METERS, meter);
      const bill = { payee: COMPANY, amount, reason: number, pin };
      const taken = takeBill({ ...bill, tariff: ['BILLPAY', 'BILLS'] }, caller);
      return { ...taken, code: newCode(taken.id) };
    },
  },
};
