import { Refusal } from '../../world/Refusal';

export interface School {
  code: string;
  name: string;
  town: string;
}

const SCHOOLS: readonly School[] = [
  { code: 'GSS', name: 'Gaborone Senior Secondary', town: 'Gaborone' },
  { code: 'LED', name: 'Ledumang Senior Secondary', town: 'Gaborone' },
  { code: 'BOK', name: 'Bokamoso Primary School', town: 'Gaborone' },
  { code: 'FRA', name: 'Francistown Senior Secondary', town: 'Francistown' },
  { code: 'MTT', name: 'Mater Tati Primary School', town: 'Francistown' },
  { code: 'MAU', name: 'Maun Senior Secondary', town: 'Maun' },
  { code: 'OKA', name: 'Okavango Junior School', town: 'Maun' },
  { code: 'CHO', name: 'Chobe Junior Secondary', town: 'Kasane' },
  { code: 'SWA', name: 'Swaneng Hill School', town: 'Serowe' },
];

export function findSchools(wanted: string): readonly School[] {
  const words = wanted.toLowerCase().split(/\s+/);
  return SCHOOLS.filter(({ name, town }) => {
    const text = `${name} ${town}`.toLowerCase();
    return words.every((word) => text.includes(word));
  });
}

export function schoolOf(code: unknown): School {
  const school = SCHOOLS.find((each) => each.code === code);
  if (!school) {
    throw new Refusal('UNKNOWN_SCHOOL', {
      fr: 'Cette école n’accepte plus de paiements par Yondo.',
      en: 'This school no longer takes payments through Yondo.',
    });
  }
  return school;
}
