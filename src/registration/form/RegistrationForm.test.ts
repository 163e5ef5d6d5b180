import { expect, it } from 'vitest';
import type { Fields } from '../../core/values/fieldReaders';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { FormDraft } from './FormDraft';
import { readFormOptions } from './FormOptions';
import { fillFromClientInfo } from './fillFromClientInfo';
import { RegistrationForm, Step } from './RegistrationForm';

const row = (nom: string, valeur: string) => ({ nom, valeur });
const LISTS = {
  piece: [
    { ...row('Omang', '1'), max: 2, pattern: '^\\d{9}$' },
    { ...row('Passeport', '2'), max: 1 },
    { ...row('Carte de réfugié', '3'), max: 2, pattern: null },
  ],
  civilite: [row('Madame', 'MRS')],
  'status familiale': [row('Mariée', 'MARRIED')],
  incomeSource: [row('Salaire', 'SALARY')],
  occupation: [row('Employée', 'EMPLOYEE')],
  regions: [{ region: 'Maun' }, { region: 'Serowe' }],
  pays: [
    { paysEn: 'Botswana', code: 'BW' },
    { paysEn: 'Zambia', code: 'ZM' },
  ],
  annualIncomes: [row('Peu', '1')],
  gender: [row('Homme', '1'), row('Femme', '2')],
};

async function openForm({ isSubscription = true, data = {} } = {}) {
  const { api } = fakeBackend({ '/cbw/self/list-elements': LISTS });
  const storeData = await signedInStore(data);
  const form = new RegistrationForm(api, storeData, isSubscription);
  await form.options.load();
  const given = (question: keyof typeof form.answers) => form.answers[question].text.value;
  return { form, given, storeData };
}

it('offers nationals their card, and everybody else all others', async () => {
  const { form, given } = await openForm();
  const offered = () => form.offeredTypes.value.map(({ code }) => code).join('');
  expect(offered()).toBe('123');
  form.answers.documentType.text.value = '2';
  form.chooseNationality('BW');
  expect([offered(), given('documentType')]).toEqual(['1', '']);
  form.chooseNationality('ZM');
  expect(offered()).toBe('23');
});

it('forgets photos, number and dates with the document, and only then', async () => {
  const { form, given } = await openForm();
  const fill = () => {
    form.documentPictures.pictures.value = [{ kind: 'image', name: 'card.jpg' }];
    form.answers.idnumber.text.value = 'A1';
    form.answers.idExpirationDate.text.value = '2030-01-01';
  };
  const left = () => [form.documentPictures.count, given('idnumber'), given('idExpirationDate')];
  form.chooseNationality('ZM');
  fill();
  form.chooseDocumentType('2');
  form.chooseNationality('BW');
  form.chooseNationality('ZM');
  form.chooseDocumentType('2');
  expect(left()).toEqual([1, 'A1', '2030-01-01']);
  form.chooseNationality('BW');
  form.chooseDocumentType('1');
  expect(left()).toEqual([0, '', '']);
});

it('goes on after a restart with the choices that it shows, and with no others', async () => {
  // The passport was scanned, and has told the nationality; one profession is no longer in the list.
  const answers = { nationality: 'BW', documentType: '2', profession: 'MINER', city: 'Maun' };
  const data = { registrationDraft: { isSubscription: true, answers } };
  const { form, storeData } = await openForm({ data });
  new FormDraft(form, storeData).takeUp({});
  const { nationality, documentType, profession, city } = form.answers;
  expect(documentType.options.map(({ name }) => name)).toEqual(['Omang', 'Passeport']);
  expect([nationality, documentType, profession, city].map(({ given }) => given)).toEqual([
    'BW',
    '2',
    '',
    'Maun',
  ]);
  form.steps.isComplete(Step.INCOME);
  expect(profession.problem).toBe('SELF_SUBSCRIPTION.TO_FILL_IN');
});

it.each([
  ['was chosen before a restart', { documentType: '2', idnumber: '', middleName: '', city: '' }, {}],
  ['was chosen before the PIN', {}, { documentType: '2', middleName: 'Neo' }],
])('takes no number of the known document for the one that %s', async (_when, answers, typed: Fields) => {
  const data = { registrationDraft: { isSubscription: true, answers } };
  const { form, given, storeData } = await openForm({ data });
  const known = { idtype: '1', idnumber: '411927405', idExpiryDate: '2031-05-01', lastName: 'Kgosi' };
  fillFromClientInfo(form, { ...known, middleName: 'Ame', city: 'Maun' });
  new FormDraft(form, storeData).takeUp(typed);
  const document = [given('documentType'), given('idnumber'), given('idExpirationDate')];
  expect(document).toEqual(['2', '', '']);
  // Whatever else was emptied stays so, but for a choice: its list may have been late.
  const others = [given('lastName'), given('middleName'), given('city')];
  expect(others).toEqual(['Kgosi', typed.middleName ?? '', 'Maun']);
});

it.each([
  [
    'keeps a known number and its dates with the document that was chosen for it',
    {},
    '411927405',
    '2031-05-01',
  ],
  ['takes no known dates for a number that was typed', { idnumber: '411927406' }, '411927406', ''],
])('%s, where nobody has told of which kind it is', async (_rule, typed, number, expiry) => {
  const data = { registrationDraft: { isSubscription: true, answers: { documentType: '1' } } };
  const { form, given, storeData } = await openForm({ data });
  fillFromClientInfo(form, { idnumber: '411927405', idExpiryDate: '2031-05-01' });
  new FormDraft(form, storeData).takeUp(typed);
  const document = [given('documentType'), given('idnumber'), given('idExpirationDate')];
  expect(document).toEqual(['1', number, expiry]);
});

it.each([
  ['with another nationality stays where the back end knows its document', 'ZM', '2', 'B2'],
  ['with another nationality goes where nobody knows of which document it is', 'ZM', undefined, ''],
  ['stays where the back end says nothing', undefined, undefined, 'B2'],
])('a number that was typed before a restart %s', async (_when, nationality, idtype, number) => {
  const answers = { nationality, idnumber: 'B2' };
  const data = { registrationDraft: { isSubscription: true, answers } };
  const { form, given, storeData } = await openForm({ data });
  fillFromClientInfo(form, { idtype });
  new FormDraft(form, storeData).takeUp({});
  expect(given('idnumber')).toBe(number);
});

it('holds a number against the pattern of its document, but for a blank behind it', async () => {
  const { form } = await openForm();
  const takes = (type: string, number: string) => {
    form.answers.documentType.text.value = type;
    form.answers.idnumber.text.value = number;
    return form.answers.idnumber.isGood;
  };
  expect([takes('1', '411927405 '), takes('1', 'AB1927405'), takes('2', 'AB1'), takes('2', ' ')]).toEqual([
    true,
    false,
    true,
    false,
  ]);
});

it('leaves out what can’t be chosen, and says when nothing is left of a list', async () => {
  const answers = { '/cbw/self/list-elements': LISTS as object };
  const form = new RegistrationForm(fakeBackend(answers).api, await signedInStore(), true);
  answers['/cbw/self/list-elements'] = {
    ...LISTS,
    piece: [row('Permis', '9'), ...LISTS.piece],
    occupation: [{ valeur: 'NONE' }, ...LISTS.occupation],
  };
  await form.loadOptions();
  expect(form.options.value).toEqual(readFormOptions(LISTS));
  expect(form.lacksChoices).toBe(false);
  answers['/cbw/self/list-elements'] = { ...LISTS, regions: [{}] };
  await form.loadOptions();
  expect([form.lacksChoices, form.options.value?.nationalities.length]).toEqual([true, 2]);
});

it('takes what the back end knows, and leaves the rest as it was', async () => {
  const { form, given } = await openForm();
  form.answers.civilite.text.value = 'MRS';
  form.answers.city.text.value = 'Maun';
  form.answers.lastName.text.value = 'Kgosi';
  fillFromClientInfo(form, {
    gender: 'FEMALE',
    title: null,
    lastName: '',
    city: 'Atlantis',
    sourceOfIncome: 'SALARY',
  });
  expect([given('gender'), given('civilite'), given('lastName')]).toEqual(['female', 'MRS', 'Kgosi']);
  expect(given('city')).toBe('');
  // Only together with a kind of document that is offered.
  expect(given('sourceOfIncome')).toBe('');
  fillFromClientInfo(form, { idtype: '2', sourceOfIncome: 'salary', address: 'Plot 1', adresse: 'Plot 2' });
  expect([given('documentType'), given('sourceOfIncome'), given('address')]).toEqual([
    '2',
    'SALARY',
    'Plot 2',
  ]);
});

it('chooses what is known once the lists have come, but nothing over the customer’s own choice', async () => {
  const answers: Record<string, unknown> = { '/cbw/self/list-elements': new Error('no network') };
  const form = new RegistrationForm(fakeBackend(answers).api, await signedInStore(), false);
  await form.loadOptions();
  fillFromClientInfo(form, { gender: 'FEMALE', city: 'Maun' });
  expect(form.answers.gender.text.value).toBe('');
  form.answers.city.text.value = 'Serowe';
  answers['/cbw/self/list-elements'] = LISTS;
  await form.loadOptions();
  expect([form.answers.gender.text.value, form.answers.city.text.value]).toEqual(['female', 'Serowe']);
});

it.each([
  [true, 'CQL', false, 'SOM', true],
  [true, 'OTT', true, 'OTT', false],
  [false, 'OTT', true, 'IDENTIF_ZMY', true],
  [false, 'CQL', false, 'IDENTIF', false],
])(
  'subscription %s of a %s customer, account %s: %s',
  async (isSubscription, customerClass, hasAccount, code, asksProof) => {
    const { form } = await openForm({
      isSubscription,
      data: { class: customerClass, hasNotZmy: !hasAccount },
    });
    expect([form.mode.code, form.asksAddressProof]).toEqual([code, asksProof]);
  },
);
