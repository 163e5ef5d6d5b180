/** One folder a feature. "wallet" is left out: what its pages share is built into one file with the payments. */
export const FEATURES = [
  'account',
  'engagement',
  'help',
  'marketplace',
  'media',
  'notifications',
  'registration',
  'telco',
];

/** The rooms of the house, from the ground up. */
export const FLOORS = [
  ['platform', 'script'],
  ['core'],
  ['backend'],
  ['widgets'],
  ['session', 'devtools'],
  ['catalogue'],
  ['money'],
  ['payment'],
  [...FEATURES, 'wallet'],
  ['screens'],
  ['home', 'app'],
];
