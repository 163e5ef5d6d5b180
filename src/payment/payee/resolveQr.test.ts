import { expect, test } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { explainCard, explainScan } from './resolveQr';

test.each([
  [new ApiError('CODE:X;MESSAGE:INVALID QR CODE', 400), 'INVALID_QR', 'INVALID_QR'],
  [new ApiError('CODE:NOT_FOUND;MESSAGE:Utilisateur inconnu', 404), 'ERROR_SCAN', 'INVALID_QR'],
  [new ApiError('INTERNAL_ERROR', 400), 'ERROR_SCAN', 'ERROR_SCAN'],
  [new ApiError('Pas de connexion', 0), 'ERROR_SCAN', 'ERROR_SCAN'],
  [new TypeError('The answer names nobody'), 'INVALID_QR', 'INVALID_QR'],
])('%s: a shop’s code gets %s, a card %s', (error, shop, card) => {
  expect([explainScan(error), explainCard(error)]).toEqual([`QR_PAGE.${shop}`, `QR_PAGE.${card}`]);
});
