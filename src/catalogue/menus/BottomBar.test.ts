/*
 * Checks which tab tabOf finds for an address, with or without a query or closing slash, or that
 * none fits.
 */
import { expect, test } from 'vitest';
import { tabOf } from './BottomBar';

test.each([
  ['/home', 'HOME'],
  ['/home/?firstConnexion=true', 'HOME'],
  ['/zmy/', 'Z_MONEY'],
  ['/zmy/cashout', 'Z_MONEY'],
  ['/zmy/qrcode-payment?autoscan=true', 'QR_CODE'],
  ['/agencies', undefined],
])('%s lights %s', (address, tab) => {
  expect(tabOf(address)?.id).toBe(tab && `BOTTOM_NAVBAR.${tab}`);
});
