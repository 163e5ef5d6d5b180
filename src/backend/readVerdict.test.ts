import { expect, test } from 'vitest';
import { NoAnswer, Refusal } from './failures';
import { type Expected, readVerdict } from './readVerdict';

type End = 'sent' | 'refused' | 'unknown';

function endAfter(status: number, body: unknown, expected: Expected = {}): End {
  const data = new TextEncoder().encode(typeof body === 'string' ? body : JSON.stringify(body));
  try {
    readVerdict({ status, data, contentType: null }, expected);
    return 'sent';
  } catch (error) {
    if (error instanceof Refusal) return 'refused';
    if (error instanceof NoAnswer) return 'unknown';
    throw error;
  }
}

const NO = 'CODE:INSUFFICIENT_BALANCE;MESSAGE:Solde insuffisant';

test.each<[end: End, status: number, body: unknown, expected?: Expected]>([
  ['sent', 200, { txnid: 'A1' }],
  ['sent', 200, {}],
  ['sent', 200, { txnId: 'A1', status: '201', message: 'Votre CODE: 7788' }],
  ['sent', 200, { responseStatus: 'OK', statusCode: 200, status: null }],
  ['sent', 200, { txnid: 'A1', error: null, success: true }],
  ['sent', 200, { status: '200' }, { okKey: 'status' }],
  ['sent', 200, { responseStatus: 'SUCCESS' }, { okKey: 'responseStatus' }],
  ['sent', 200, { statusCode: 'OK', body: { responseStatus: 'OK' } }, { okKey: 'responseStatus' }],
  ['sent', 200, { statusCode: 200, body: '{"responseStatus":"OK"}' }, { okKey: 'responseStatus' }],
  ['sent', 200, { txnid: 'A1', code: 'PREMIUM', errorCode: 0 }],
  ['sent', 200, { code: '4417-0098', message: 'Votre code' }],
  ['sent', 200, { code: 'SUCCESS' }],
  ['sent', 200, 'Retrait confirmé', { takesText: true }],
  ['sent', 200, '"Retrait confirmé"', { takesText: true }],
  ['sent', 200, { txnid: 'A1', message: 'Argent envoyé' }, { namesPayment: true }],
  ['sent', 200, { message: 'OK' }, { namesPayment: true }],

  ['refused', 400, { message: NO }],
  ['refused', 504, { message: NO }],
  ['refused', 401, { message: 'Session: CODE:TOKEN_EXPIRED' }],
  ['refused', 500, { message: 'IDENTICAL_TRANSACTION;txnid:A1' }],
  ['refused', 400, { message: '99033;Pas de compte' }],
  ['refused', 400, { message: 'INVALID_PIN' }],
  ['refused', 200, { message: 'INVALID_PIN' }],
  ['refused', 200, { message: 'IDENTICAL_TRANSACTION;txnid:A1' }],
  ['refused', 400, NO],
  ['refused', 200, { status: 400, message: NO }],
  ['refused', 200, NO, { takesText: true }],
  ['refused', 200, { statusCode: 200, body: { message: NO } }],
  ['refused', 200, { statusCode: 200, body: NO }],
  ['refused', 200, { status: 'KO', message: 'Trop tard' }],
  ['refused', 200, 'KO', { takesText: true }],
  ['refused', 200, { responseStatus: 'SOLD_OUT' }, { okKey: 'responseStatus' }],
  ['refused', 200, { status: '404' }, { okKey: 'status' }],

  ['unknown', 200, 'Retrait confirmé'],
  ['unknown', 200, '<h1>Wi-Fi</h1>', { takesText: true }],
  ['unknown', 200, '', { takesText: true }],
  ['unknown', 200, null, { takesText: true }],
  ['unknown', 200, []],
  ['unknown', 200, 0],
  ['unknown', 200, { status: 400, message: 'Solde insuffisant' }],
  ['unknown', 200, { code: 'INSUFFICIENT_BALANCE', message: 'Solde insuffisant' }],
  ['unknown', 200, { message: 'Service indisponible' }, { namesPayment: true }],
  ['unknown', 200, { errorCode: 'E17' }],
  ['unknown', 200, { error: 'Service Unavailable' }],
  ['unknown', 200, { success: false }],
  ['unknown', 200, { statusCode: 502, body: { responseStatus: 'OK' } }],
  ['unknown', 200, { txnid: 'A1' }, { okKey: 'status' }],
  ['unknown', 200, { status: 503 }, { okKey: 'status' }],
  ['unknown', 200, { responseStatus: 'PENDING' }, { okKey: 'responseStatus' }],
  ['unknown', 201, { txnid: 'A1' }],
  ['unknown', 204, ''],
  ['unknown', 401, { message: 'Unauthorized' }],
  ['unknown', 408, ''],
  ['unknown', 499, ''],
  ['unknown', 500, { message: 'Internal server error' }],
  ['unknown', 502, '<h1>Bad gateway, CODE: 502</h1>'],
  ['unknown', 504, { message: 'The upstream server is timing out' }],
])('money is %s after %i %j %j', (end, status, body, expected) => {
  expect(endAfter(status, body, expected)).toBe(end);
});
