import type { Texts } from '../world/Refusal';

type Choice = readonly [value: string, fr: string, en: string];

const LISTS: Readonly<Record<string, readonly Choice[]>> = {
  civilite: [
    ['MR', 'Monsieur', 'Mr'],
    ['MRS', 'Madame', 'Mrs'],
    ['MS', 'Mademoiselle', 'Ms'],
  ],
  'status familiale': [
    ['SINGLE', 'Célibataire', 'Single'],
    ['MARRIED', 'Marié(e)', 'Married'],
    ['DIVORCED', 'Divorcé(e)', 'Divorced'],
    ['WIDOWED', 'Veuf ou veuve', 'Widowed'],
  ],
  incomeSource: [
    ['SALARY', 'Salaire', 'Salary'],
    ['BUSINESS', 'Commerce', 'Business'],
    ['FARMING', 'Agriculture', 'Farming'],
    ['FAMILY', 'Famille', 'Family'],
    ['PENSION', 'Retraite', 'Pension'],
  ],
  occupation: [
    ['EMPLOYEE', 'Employé(e)', 'Employee'],
    ['TRADER', 'Commerçant(e)', 'Trader'],
    ['FARMER', 'Agriculteur, agricultrice', 'Farmer'],
    ['STUDENT', 'Étudiant(e)', 'Student'],
    ['NONE', 'Sans emploi', 'Out of work'],
  ],
  annualIncomes: [
    ['1', 'Moins de 12 000 P', 'Less than P12,000'],
    ['2', 'De 12 000 à 60 000 P', 'P12,000 to P60,000'],
    ['3', 'Plus de 60 000 P', 'More than P60,000'],
  ],
  gender: [
    ['1', 'Homme', 'Male'],
    ['2', 'Femme', 'Female'],
  ],
};

const COUNTRIES = {
  BW: 'Botswana',
  AO: 'Angola',
  CN: 'China',
  CD: 'Congo',
  IN: 'India',
  LS: 'Lesotho',
  MW: 'Malawi',
  MZ: 'Mozambique',
  NA: 'Namibia',
  ZA: 'South Africa',
  ZM: 'Zambia',
  ZW: 'Zimbabwe',
};

const REGIONS = ['Gaborone', 'Francistown', 'Kasane', 'Lobatse', 'Maun', 'Molepolole', 'Palapye', 'Serowe'];

/** What the registration form lets people choose from. */
export function registrationLists(language: keyof Texts): object {
  const lists = Object.entries(LISTS).map(([name, choices]) => [
    name,
    choices.map(([valeur, fr, en]) => ({ valeur, nom: { fr, en }[language] })),
  ]);
  const names = { fr: ['Omang', 'Passeport', 'Carte de réfugié'], en: ['Omang', 'Passport', 'Refugee card'] };
  const [omang, passport, refugeeCard] = names[language];
  return {
    piece: [
      { valeur: '1', nom: omang, max: 2, pattern: '^[A-Z0-9]{9}$' },
      { valeur: '2', nom: passport, max: 1, pattern: '^[A-Z0-9]{6,10}$' },
      { valeur: '3', nom: refugeeCard, max: 2 },
    ],
    ...Object.fromEntries(lists),
    regions: REGIONS.map((region) => ({ region })),
    pays: Object.entries(COUNTRIES).map(([code, paysEn]) => ({ code, paysEn })),
  };
}
