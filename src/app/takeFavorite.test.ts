/*
 * Sends typed texts through `takeFavorite` for many kinds of lists, with a signed-in customer, a
 * fake back end and an empty phone book. A string as the result is a refusal, compared by its text
 * key; an object is a favourite, compared by the value that would be kept.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../backend/ApiClient';
import { ApiError } from '../backend/ApiError';
import { container } from '../core/Container';
import { AddressBook } from '../platform/AddressBook';
import { ZmyAccount } from '../session/moneyAccount/ZmyAccount';
import { fakeBackend } from '../testing/fakeBackend';
import { signedInStore } from '../testing/signedInStore';
import { takeFavorite } from './takeFavorite';

// Both waiting helpers just run the work, so nothing has to be drawn.
vi.mock('../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../widgets/wait/whileAsking', () => ({ whileAsking: (work: () => unknown) => work() }));

beforeEach(async () => {
  await signedInStore();
  // The merchant check gives the same agent code for whatever is asked, hence `246810 for
  // 90246810`; the request about a home internet client is refused with a 400.
  const { api } = fakeBackend({
    '/wallet-manager/check-merchant-code': { valid: true, nomCourt: 'Garage', agentCode: '90246810' },
    '/cbw/home-internet/client': new ApiError('No such box', 400),
  });
  container
    .bind(ApiClient, () => api)
    .bind(AddressBook, () => ({ readContacts: async () => [] }) as unknown as AddressBook)
    .bind(ZmyAccount, () => ({ checkZmyClient: async () => ({}) }) as unknown as ZmyAccount);
});

// 71000001 is the customer's own number: refused for a transfer, yet fine for data. A cashout code
// keeps its leading zero, as `012345` shows.
test.each([
  ['FAVS.SERVICE.ZMY_TRANSFERT', '71 00 00 04', '71000004'],
  ['FAVS.SERVICE.ZMY_TRANSFERT', '00233 24 123 4567', '+233241234567'],
  ['FAVS.SERVICE.ZMY_TRANSFERT', '71 00 00 01', 'TRANSFERT_PAGE.CANT_TRANSFERT_TO_OWN_MSISDN'],
  ['FAVS.SERVICE.CASHOUT', '01-23 45', '012345'],
  ['FAVS.SERVICE.CASHOUT', 'pas un code !', 'FAVORITE.NOT_TAKEN'],
  ['FAVS.SERVICE.CASHOUT', '123456789', 'PAYEE.TOO_LONG'],
  ['FAVS.SERVICE.MERCHANTS', '24 68 10', '246810 for 90246810'],
  ['FAVS.SERVICES.VOICE', '391 23 45', 'BUY_FORFAIT_AND_DATA.UNAUTHORIZED_NUMBER'],
  ['FAVS.SERVICES.VOICEFIX', '+267 391 23 45', '3912345'],
  ['FAVS.SERVICES.DATA', '+267 71-00-00-01', '71000001'],
  ['FAVS_SERVICE_NETTORA', '391 23 45', 'HOME_INTERNET.NUMBER_NOT_ALLOWED'],
  ['FAVS.SERVICE.SUIVI_CONSO_FIXE', '391 23 45', '3912345'],
  ['FAVS.SERVICE.SPONSORING_NEW_REQUEST', '391 23 45', 'SPONSORSHIP.WRONG_NUMBER'],
  ['FAVS_SERVICE_STANDARD_BANK', '1234 5678-90', '1234567890'],
])('%s makes of "%s": %s', async (key, typed, expected) => {
  const taken = await takeFavorite(key, typed);
  // Without an agent code only the value is left to join, so ` for ` appears for merchants alone.
  if (typeof taken === 'string') expect(taken).toBe(expected);
  else expect([taken.value, taken.extra?.agentCode].filter(Boolean).join(' for ')).toBe(expected);
});
