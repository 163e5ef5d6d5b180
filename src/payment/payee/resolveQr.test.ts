/*
 * Checks how a scanned code becomes a payee and how a failure is put into words. The first test
 * sends `resolveQr` through a fake back end bound in the container; the second hands errors
 * straight to the two explaining functions and compares the translation keys.
 */
import { expect, test } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { container } from '../../core/Container';
import { fakeBackend } from '../../testing/fakeBackend';
import { explainCard, explainScan, resolveQr } from './resolveQr';

test('an agent who has a shop is paid as what was scanned, and nobody else as a shop', async () => {
  const person = { userName: 'Neo Moeti', msisdn: '71900200' };
  const content = { ...person, merchantName: 'Chez Neo', merchantCode: '123456' };
  const answers: Record<string, unknown> = { '/userId/resolve-qr': { content } };
  container.bind(ApiClient, () => fakeBackend(answers).api);
  expect(await resolveQr('QR', 'CASHOUT')).toMatchObject({ code: '71900200', name: 'Neo Moeti' });
  expect(await resolveQr('QR', 'MERCHANT')).toMatchObject({ code: '123456', name: 'Chez Neo' });
  // Without a `merchantCode` or a redirect there is nothing to pay by, and the phone number isn't
  // used instead.
  answers['/userId/resolve-qr'] = { content: person };
  await expect(resolveQr('QR', 'MERCHANT')).rejects.toThrow(TypeError);
});

// The second row shows the difference: a scan takes any `ApiError` without "INVALID QR CODE" for a
// passing trouble, whereas a card needs "ERROR" in the message or an open error.
test.each([
  [new ApiError('CODE:X;MESSAGE:INVALID QR CODE', 400), 'INVALID_QR', 'INVALID_QR'],
  [new ApiError('CODE:NOT_FOUND;MESSAGE:Utilisateur inconnu', 404), 'ERROR_SCAN', 'INVALID_QR'],
  [new ApiError('INTERNAL_ERROR', 400), 'ERROR_SCAN', 'ERROR_SCAN'],
  [new ApiError('Pas de connexion', 0), 'ERROR_SCAN', 'ERROR_SCAN'],
  [new TypeError('The answer names nobody'), 'INVALID_QR', 'INVALID_QR'],
])('%s: an agent’s code gets %s, a card %s', (error, agent, card) => {
  expect([explainScan(error, 'CASHOUT'), explainCard(error)]).toEqual([
    `QR_PAGE.${agent}`,
    `QR_PAGE.${card}`,
  ]);
});
