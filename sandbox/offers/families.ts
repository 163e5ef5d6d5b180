import { type Family, group, type Offer, offer, zone } from './Offer';

const GIGABYTE = 1024;

const SOUTHERN_AFRICA = { fr: 'Afrique australe', en: 'Southern Africa' };
const NEIGHBOURS = [
  { fr: 'Afrique du Sud', en: 'South Africa' },
  { fr: 'Namibie', en: 'Namibia' },
  { fr: 'Zimbabwe', en: 'Zimbabwe' },
];
const OVERSEAS = { fr: 'Europe et Amérique', en: 'Europe and America' };
const FAR_COUNTRIES = [
  { fr: 'France', en: 'France' },
  { fr: 'Royaume-Uni', en: 'United Kingdom' },
  { fr: 'États-Unis', en: 'United States' },
];

/** Of a loan, the app sends back the `amount`. */
const airtimeLoan = (amount: number, fee: number): Offer => ({
  price: amount,
  fee,
  days: 7,
  gives: {},
  more: {
    title: { fr: `${amount + fee} P à rembourser`, en: `P${amount + fee} to pay back` },
    amount: String(amount),
    unit: 'MONEY',
    validity: { fr: '7 jours', en: '7 days' },
  },
});

const dataLoan = (price: number, fee: number, megabytes: number): Offer => ({
  price,
  fee,
  days: 1,
  gives: { data: megabytes },
  more: {
    title: { fr: `${price + fee} P à rembourser`, en: `P${price + fee} to pay back` },
    amount: String(megabytes),
    unit: { fr: 'Mo', en: 'MB' },
    validity: { fr: '24 heures', en: '24 hours' },
  },
});

/** Everything that Corvane sells for phone lines. */
export const FAMILIES: readonly Family[] = [
  {
    tags: 'DATA,BY_ZMY',
    soldBy: 'TELCO.SERVICES.PASS.DATA',
    codes: '__|',
    members: [
      group('DAY', [
        offer(5, 1, { data: 150 }),
        offer(10, 1, { data: 500 }),
        offer(18, 1, { data: GIGABYTE }),
      ]),
      group('WEEK', [
        offer(25, 7, { data: GIGABYTE }),
        offer(40, 7, { data: 2.5 * GIGABYTE }),
        offer(70, 7, { data: 5 * GIGABYTE }),
      ]),
      group('MONTH', [
        offer(60, 30, { data: 2 * GIGABYTE }),
        offer(120, 30, { data: 6 * GIGABYTE }),
        offer(250, 30, { data: 15 * GIGABYTE }),
      ]),
    ],
  },
  {
    tags: 'DALVO,NATIONAL,BY_ZMY',
    soldBy: 'TELCO.SERVICES.PASS.MIX',
    codes: '__|',
    members: [
      offer(5, 1, { calls: 10, data: 50, messages: 10 }, { wallet: 'TELCO' }),
      offer(15, 1, { calls: 30, data: 200, messages: 20 }),
      offer(45, 7, { calls: 120, data: GIGABYTE, messages: 100 }),
      offer(150, 30, { calls: 400, data: 5 * GIGABYTE, messages: 300 }),
    ],
  },
  {
    tags: 'DATA,INT_PASS',
    soldBy: 'TELCO.SERVICES.PASS.INTERNATIONAL',
    codes: '__',
    members: [
      group('WEEK', [
        offer(30, 7, { data: GIGABYTE }, { voice: { fr: '1 Go, jour et nuit', en: '1 GB, day and night' } }),
        offer(
          55,
          7,
          { data: 3 * GIGABYTE },
          { voice: { fr: '3 Go, jour et nuit', en: '3 GB, day and night' } },
        ),
      ]),
      group('MONTH', [
        offer(
          180,
          30,
          { data: 10 * GIGABYTE },
          { voice: { fr: '10 Go, jour et nuit', en: '10 GB, day and night' } },
        ),
      ]),
    ],
  },
  {
    tags: 'PACKAGES.INTERNATIONAL,ZONES',
    soldBy: 'TELCO.SERVICES.PASS.TRAVEL',
    codes: '__|',
    members: [
      zone(SOUTHERN_AFRICA, NEIGHBOURS, [
        offer(20, 7, { travelCalls: 20, messages: 20 }),
        offer(60, 30, { travelCalls: 75, messages: 50 }),
      ]),
      zone(OVERSEAS, FAR_COUNTRIES, [offer(35, 7, { travelCalls: 15 }), offer(95, 30, { travelCalls: 50 })]),
    ],
  },
  {
    tags: 'PACKAGES.ROAMING_DATA,ZONES',
    soldBy: 'TELCO.SERVICES.PASS.ROAMING_DATA',
    codes: '__|',
    members: [
      zone(SOUTHERN_AFRICA, NEIGHBOURS, [
        offer(50, 3, { travelData: 250 }),
        offer(120, 7, { travelData: GIGABYTE }),
      ]),
      zone(OVERSEAS, FAR_COUNTRIES, [offer(150, 7, { travelData: 500 })]),
    ],
  },
  {
    tags: 'PACKAGES.ROAMING_VOICE,ZONES',
    soldBy: 'TELCO.SERVICES.PASS.ROAMING_VOICE',
    codes: '__|',
    members: [
      zone(SOUTHERN_AFRICA, NEIGHBOURS, [offer(45, 7, { travelCalls: 30, messages: 10 })]),
      zone(OVERSEAS, FAR_COUNTRIES, [offer(130, 7, { travelCalls: 30, messages: 10 })]),
    ],
  },
  {
    tags: 'DATA,PALVO,',
    soldBy: 'TELCO.SERVICES.PASS.PALVO',
    codes: '_',
    members: [
      group('DAY', [offer(8, 1, { calls: 15, data: 200, messages: 15 })]),
      group('WEEK', [
        offer(30, 7, { calls: 60, data: 800, messages: 50 }),
        offer(48, 7, { calls: 120, data: 1.5 * GIGABYTE, messages: 100 }),
      ]),
    ],
  },
  {
    tags: 'DATA,PALVO_1GO,',
    soldBy: 'TELCO.SERVICES.PASS.PALVO_1GO',
    codes: '_',
    members: [
      group('WEEK', [offer(35, 7, { calls: 30, data: GIGABYTE, messages: 30 })]),
      group('MONTH', [offer(75, 30, { calls: 60, data: GIGABYTE, messages: 100 })]),
    ],
  },
  {
    tags: 'DATA,NETVOT',
    soldBy: 'TELCO.SERVICES.PASS.NETVO',
    codes: 'one',
    members: [
      group('DAY', [offer(6, 1, { data: 250 }), offer(12, 1, { data: 700 })]),
      group('WEEK', [offer(45, 7, { data: 3 * GIGABYTE })]),
    ],
  },
  {
    tags: 'DATA,NETVO_PLUS',
    soldBy: 'TELCO.SERVICES.PASS.NETVO_PLUS',
    codes: 'one',
    members: [
      group('MONTH', [offer(200, 30, { data: 12 * GIGABYTE }), offer(350, 30, { data: 25 * GIGABYTE })]),
    ],
  },
  {
    tags: 'DATA,NIGHT_NOCTO',
    soldBy: 'TELCO.SERVICES.PASS.DATA_NIGHT',
    codes: 'one',
    members: [
      group('DAY', [offer(4, 1, { nightData: GIGABYTE }), offer(10, 1, { nightData: 5 * GIGABYTE })]),
    ],
  },
  {
    tags: 'DATA,KRC',
    soldBy: 'TELCO.SERVICES.PASS.DATA_KRC',
    codes: 'one',
    members: [group('WEEK', [offer(20, 7, { data: 900 }), offer(38, 7, { data: 2 * GIGABYTE })])],
  },
  {
    tags: 'DALVO,NATIONAL,GROUP',
    soldBy: 'TELCO.SERVICES.PASS.PEMARO',
    codes: '_',
    members: [
      group('DAY', [
        offer(
          7,
          1,
          { calls: 30, data: 50 },
          {
            text: {
              fr: 'Appelez de 20 h à 6 h vers tous les numéros Corvane.',
              en: 'Call all Corvane numbers from 8 pm to 6 am.',
            },
          },
        ),
      ]),
      group('WEEK', [offer(28, 7, { calls: 150, data: 100 }), offer(50, 7, { calls: 300, data: 200 })]),
    ],
  },
  {
    tags: 'NETTORA,DATA,HOME',
    soldBy: 'ZMY.CORVANEPRODUCT.NETTORA.SUBSCRIPTION',
    codes: 'one',
    members: [
      offer(120, 30, { homeData: 20 * GIGABYTE }, { name: 'Nettora Lite' }),
      offer(250, 30, { homeData: 60 * GIGABYTE }, { name: 'Nettora Family' }),
      offer(400, 30, { homeData: 150 * GIGABYTE, homeNights: 1 }, { name: 'Nettora Max' }),
    ],
  },
  {
    tags: 'TELCO,BOLANU,SERVICE,VOICE',
    soldBy: 'TELCO.SERVICES.EMERGENCY_CREDIT_DATA',
    codes: 'one',
    members: [airtimeLoan(20, 2), airtimeLoan(50, 5), airtimeLoan(500, 50)],
  },
  {
    tags: 'TELCO,BOLANU,SERVICE,DATA',
    soldBy: 'TELCO.SERVICES.EMERGENCY_CREDIT_DATA',
    codes: 'one',
    members: [dataLoan(5, 1, 100), dataLoan(10, 1, 250)],
  },
];
