import { AGAIN, button, card, column, dynamic, gap, loaded, page, text, tryAgain } from '../elements';
import type { Caller, Element, MiniApp, MiniPage } from '../MiniApp';
import { amountField, leadToChoice, PAYING_TEXTS, payScript, reckonScript, sums, takeBill } from '../paying';
import { findSchools, schoolOf } from './schools';

const PRICE = ['SCHOOL', 'SCHOOLS'] as const;

const schoolRow: Element = {
  type: 'ListTile',
  leading: { type: 'IonIcon', data: 'school', color: 'theme:primary' },
  title: dynamic("_DATA['name']", { fontWeight: 'bold' }),
  subtitle: dynamic("_DATA['town']"),
  trailing: { type: 'IonIcon', data: 'chevron-forward', size: 18 },
  click_event: "push('SCHOOL_FEES_PAY', {school: _DATA})",
};

const found = loaded({
  keys: 'wanted,again',
  loader: `
    answer = apiCall('school.find', {text: stateGet('wanted') ?? ''})
    schools = answer['body'] ?? []
    stateSet('problem', if (answer['status'] != 'OK') translate('FAILED') else if (length(schools) == 0) translate('NONE') else null)
    schools`,
  child: schoolRow,
  way: {
    type: 'Controller',
    visibility: { when: "stateGet('problem') == translate('FAILED')" },
    child: tryAgain,
  },
});

const search = {
  code: 'SCHOOL_FEES',
  name: 'École',
  texts: {
    TITLE: { fr: 'Frais scolaires', en: 'School fees' },
    SEARCH: { fr: 'Quelle école ?', en: 'Which school?' },
    HINT: { fr: 'Nom ou ville', en: 'Name or town' },
    NONE: {
      fr: 'Aucune école de ce nom. Essayez avec la ville.',
      en: 'No school of that name. Try the town.',
    },
    FAILED: {
      fr: 'La liste des écoles n’est pas arrivée. Vérifiez votre connexion.',
      en: 'The list of schools has not arrived. Check your connection.',
    },
    AGAIN,
  },
  screen: page(
    '%TITLE',
    column(
      {
        type: 'Form',
        id: 'search',
        child: {
          type: 'TextField',
          name: 'school',
          labelText: '%SEARCH',
          hint: '%HINT',
          leading: { type: 'IonIcon', data: 'search', size: 20 },
          onChange: "stateSet('wanted', form_school())",
        },
      },
      gap(16),
      card(found, '0,8,0,8'),
    ),
  ),
} satisfies MiniPage;

const pay: MiniPage = {
  code: 'SCHOOL_FEES_PAY',
  name: 'Pay school fees',
  init: 'stateSet({amount: 0, fee: 0})',
  texts: {
    ...PAYING_TEXTS,
    SCHOOL: { fr: 'École', en: 'School' },
    PUPIL: { fr: 'Numéro de l’élève', en: 'Pupil’s number' },
    PUPIL_HINT: { fr: 'Sur le carnet de notes', en: 'On the school report' },
    TERM: { fr: 'Trimestre', en: 'Term' },
    WRONG_PUPIL: { fr: 'Le numéro a six chiffres.', en: 'The number has six digits.' },
    ABOUT: { fr: 'Élève {pupil}, trimestre {term}', en: 'Pupil {pupil}, term {term}' },
    PAY: { fr: 'Payer', en: 'Pay' },
    PAID: { fr: 'Frais scolaires payés', en: 'School fees paid' },
  },
  screen: page(
    dynamic("INPUT['school']['name']"),
    column(leadToChoice('school', 'SCHOOL_FEES'), {
      type: 'Form',
      id: 'fees',
      onChange: reckonScript(PRICE),
      child: column(
        {
          type: 'TextField',
          name: 'pupil',
          labelText: '%PUPIL',
          hint: '%PUPIL_HINT',
          // With room for a digit too many: cut to size, the number would be another pupil's.
          mask: '000 000 000',
          inputmode: 'numeric',
          validator: {
            required: { value: true },
            minLength: { value: 6, message: '%WRONG_PUPIL' },
            maxLength: { value: 6, message: '%WRONG_PUPIL' },
          },
        },
        gap(16),
        text('%TERM', { fontWeight: 'w500' }),
        gap(6),
        {
          type: 'Segment',
          name: 'term',
          semanticsLabel: '%TERM',
          initialValue: '1',
          buttons: ['1', '2', '3'].map((term) => ({ value: term, label: term })),
        },
        gap(16),
        amountField(6),
        gap(16),
        {
          type: 'Stated',
          child: card(sums("stateGet('amount')", "stateGet('fee')")),
        },
      ),
    }),
    button(
      '%PAY',
      `
      form = fees_data()
      school = INPUT['school']
      if (fees_is_valid()) {${payScript({
        call: 'school.pay',
        payee: "school['name']",
        about: "translate('ABOUT', form)",
        amount: "toNumber(form['amount'])",
        price: PRICE,
        body: "{school: school['code'], pupil: form['pupil'], term: form['term'], amount: sum}",
        receipt:
          "{title: translate('PAID'), target: school['name'], targetName: translate('SCHOOL'), details: [{label: translate('PUPIL'), value: form['pupil']}, {label: translate('TERM'), value: form['term']}]}",
      })}
      }`,
      { shape: 12 },
    ),
  ),
};

function takeFees({ school, pupil, term, amount, ...order }: Record<string, unknown>, caller: Caller) {
  const { name: payee } = schoolOf(school);
  return takeBill({ payee, amount, price: PRICE, reason: `${pupil}, ${term}`, order }, caller);
}

/** Finds a school, reckons while the customer types, pays, and gives a receipt. */
export const schoolFees: MiniApp = {
  ...search,
  title: search.texts.TITLE,
  icon: 'icons/school-outline.svg',
  tag: 'ZMY;HOME',
  weight: 40,
  pages: [pay],
  functions: { 'school.find': ({ text }) => findSchools(String(text ?? '')), 'school.pay': takeFees },
};
