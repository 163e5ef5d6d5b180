/*
 * Builds the headers from stored data, live state and operator values, then compares them with
 * what a call should carry. The first test pins the whole set for a customer who isn't signed in,
 * the table checks only the headers that a case names, and the last one undoes the scrambling of
 * the app key.
 */
import { expect, it } from 'vitest';
import { unscramble } from '../../sandbox/calls/unscramble';
import { ALPHABET } from '../../sandbox/operator/appSettings';
import { AppConfig } from '../core/AppConfig';
import { LiveStateMap } from '../core/LiveStateMap';
import type { DataMap } from '../core/StoreData';
import { TEST_PHONE } from '../testing/testPhone';
import { buildRequestHeaders } from './buildRequestHeaders';

/**
 * Live values pass through a LiveStateMap as in the running app, while stored ones are plain data.
 * What a caller gives as config wins over the operator's values.
 */
function headersOf(data: DataMap, live: DataMap = {}, config: DataMap = {}) {
  const liveState = new LiveStateMap();
  for (const [key, value] of Object.entries(live)) liveState.setLiveValue(key, value);
  const operator = { baseUrl: 'https://api.corvane.test', apiUrl: '/api', apiKey: 'our-key' };
  const file = { ...operator, alphabet: ALPHABET, ...config };
  return buildRequestHeaders({ config: new AppConfig(file), session: { data, liveState }, app: TEST_PHONE });
}

// An extra header would fail this test: without tokens and a number, none may tell of a customer.
// The app key changes, so only its ending is compared.
it('names the app and the phone', () => {
  expect(headersOf({})).toEqual({
    'Content-Type': 'application/json',
    AppVersion: '3.4.0-1',
    __app_version__: '3.4.0-1',
    __app_version_name__: 'NERIOI',
    __app_key__: expect.stringMatching(/__3$/),
    __package_name__: 'bw.corvane.yondo',
    __zms_user_language__: 'fr',
    __zms_terminal_uuid__: TEST_PHONE.uuid,
    __zms_terminal_os__: 'android',
    __zms_terminal_version__: '13',
    __zms_terminal_model__: 'SM-A135F',
    __zms_terminal_manufacturer__: '',
  });
});

// Name, stored data, live data, expected headers. The shop token goes only along with an access
// token. An account without names gives an empty user name; the number stands in only when there
// is no account.
it.each<[string, DataMap, DataMap, DataMap]>([
  ['token', { accessToken: 'T' }, { eshopToken: 'S' }, { Authorization: 'Bearer T', __ESHOP_TOKEN__: 'S' }],
  ['no token', {}, { eshopToken: 'S' }, { Authorization: undefined, __ESHOP_TOKEN__: undefined }],
  ['no number', {}, { zmyAccount: { firstName: 'Naledi' } }, { __zms_username__: undefined }],
  ['no account', { msisdn: '71' }, {}, { __msisdn__: '71', __zms_username__: '71' }],
  ['a first name', { msisdn: '71' }, { zmyAccount: { firstName: 'Zoé' } }, { __zms_username__: 'Zoé' }],
  ['a last name', { msisdn: '71' }, { zmyAccount: { lastName: 'Tau' } }, { __zms_username__: ' Tau' }],
  ['no name', { msisdn: '71' }, { zmyAccount: { firstName: null } }, { __zms_username__: '' }],
  [
    'letters that no header carries',
    { msisdn: '71' },
    { zmyAccount: { firstName: 'Mošweu\r\nX: 1 😀' } },
    { __zms_username__: 'MosweuX: 1 ' },
  ],
  ['a chosen language', { settings: { language: 'en' } }, {}, { __zms_user_language__: 'en' }],
])('tells who asks: %s', (_, data, live, expected) => {
  const headers = headersOf(data, live);

  // A header expected as undefined must be missing: toEqual treats both alike.
  expect(headers).toEqual({ ...headers, ...expected });
  // The platform's own Headers throws on line breaks inside a value and on letters beyond Latin-1.
  expect(() => new Headers(headers)).not.toThrow();
});

it('proves with a new text each time that the app asks', () => {
  const { uuid } = TEST_PHONE;
  const keys = Array.from({ length: 8 }, () => headersOf({}).__app_key__ ?? '');

  expect(new Set(keys).size).toBeGreaterThan(1);
  // The key is scrambled with both halves of the uuid, cut at half its length: 18 of 36
  // characters.
  for (const key of keys) expect(unscramble(key, uuid.slice(0, 18), uuid, uuid.slice(18))).toBe('our-key');
});
