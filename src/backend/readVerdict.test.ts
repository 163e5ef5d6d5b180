import { expect, test } from 'vitest';
import { NoAnswer, Refusal } from './failures';
import { type Expected, readVerdict } from './readVerdict';

type End = 'yes' | 'no' | 'said' | 'nothing';

function endAfter(status: number, body: unknown, expected: Expected = {}): End {
  const data = new TextEncoder().encode(typeof body === 'string' ? body : JSON.stringify(body));
  try {
    readVerdict({ status, data, contentType: null }, expected);
    return 'yes';
  } catch (error) {
    if (error instanceof Refusal) return 'no';
    if (error instanceof NoAnswer) return error.answer === undefined ? 'nothing' : 'said';
    throw error;
  }
}

const NO = 'CODE:INSUFFICIENT_BALANCE;MESSAGE:Solde insuffisant';

test.each<[end: End, status: number, body: unknown, expected?: Expected]>([
  ['yes', 200, { txnid: 'A1', message: 'Argent envoyé' }],
  ['yes', 200, { newbalance: '0', message: 'Argent envoyé' }],
  ['yes', 200, { status: '200', message: 'OK' }],
  ['yes', 200, { responseStatus: 'SUCCESS', message: 'Paiement effectué' }],
  ['yes', 200, { txnId: 'A1', status: '201', message: 'Votre CODE: 7788' }],
  ['yes', 200, { responseStatus: 'OK', statusCode: 200, status: null }],
  ['yes', 200, { txnid: 'A1', error: null, success: true }],
  ['yes', 200, { txnid: 'A1', code: 'PREMIUM', errorCode: 0 }],
  ['yes', 200, { txnid: 'A1', message: 'CODE:884213 valable 7 jours' }],
  ['yes', 200, { txnid: 'A1', message: 'CODE:AB12CD valable 7 jours' }],
  ['yes', 200, { statusCode: 200, body: { txnid: 'A1' } }],
  ['yes', 200, { code: 'SUCCESS' }],
  ['yes', 200, { message: 'OK' }],
  ['yes', 200, { message: 'Succes' }],
  ['yes', 200, 'OK'],
  ['yes', 200, {}, { mayBeEmpty: true }],
  ['yes', 200, '', { mayBeEmpty: true }],
  ['yes', 200, { id: 7, lieuNaissance: 'Gaborone West' }, { mayBeEmpty: true }],
  ['yes', 200, 'Retrait confirmé', { mayBeSentence: true }],
  ['yes', 200, { status: 200, message: 'Retrait confirmé' }, { mayBeSentence: true }],
  ['yes', 200, { status: '200', message: 'Votre mois commence.' }, { okKey: 'status' }],
  ['yes', 200, { responseStatus: 'SUCCESS' }, { okKey: 'responseStatus' }],
  ['yes', 200, { statusCode: 'OK', body: { responseStatus: 'OK' } }, { okKey: 'responseStatus' }],
  ['yes', 200, { statusCode: 200, body: '{"responseStatus":"OK"}' }, { okKey: 'responseStatus' }],

  ['no', 400, { message: NO }],
  ['no', 504, { message: NO }],
  ['no', 202, { message: NO }],
  ['no', 401, { message: 'Session: CODE:TOKEN_EXPIRED' }],
  ['no', 500, { message: 'IDENTICAL_TRANSACTION;txnid:A1' }],
  ['no', 400, { message: '99033;Pas de compte' }],
  ['no', 400, { message: 'INVALID_PIN' }],
  ['no', 200, { message: 'INVALID_PIN' }],
  ['no', 200, { message: 'IDENTICAL_TRANSACTION;txnid:A1' }],
  ['no', 400, NO],
  ['no', 200, { status: 400, message: NO }],
  ['no', 200, NO],
  ['no', 200, { statusCode: 200, body: { message: NO } }],
  ['no', 200, { statusCode: 200, body: NO }],
  ['no', 200, { status: 'KO', message: 'Trop tard' }],
  ['no', 200, 'KO'],
  ['no', 200, { responseStatus: 'KO', message: 'ticket_sold_out' }, { okKey: 'responseStatus' }],
  ['no', 200, { message: 'CODE:00359;MESSAGE:Choisissez un autre code.' }],
  ['no', 200, { txnid: 'A1', message: NO }],
  ['no', 200, { message: NO }, { mayBeSentence: true }],

  ['said', 200, 'Retrait confirmé'],
  ['said', 200, '"Retrait confirmé"'],
  ['said', 200, { message: 'Service indisponible' }],
  ['said', 200, { status: 200, message: 'Solde insuffisant' }],
  ['said', 200, { message: 'Service indisponible' }, { mayBeEmpty: true }],
  ['said', 200, { message: { fr: 'Service indisponible', en: 'Closed' } }, { mayBeEmpty: true }],
  ['said', 200, { title: 'Service Unavailable', detail: 'Try later' }, { mayBeEmpty: true }],
  ['said', 200, { id: 7, status: 'FAILED' }, { mayBeEmpty: true }],
  ['said', 200, { id: 7 }],
  ['said', 200, { message: { fr: 'Service indisponible', en: 'Closed' } }],
  ['said', 200, { title: 'Service Unavailable', detail: 'Try later' }],
  ['said', 200, { statusCode: 200, body: { message: 'Service indisponible' } }],
  ['said', 200, { statusCode: 200, body: 'Service indisponible' }],
  ['said', 200, { code: '4417-0098', message: 'Votre code' }],
  ['said', 200, { status: 400, message: 'Solde insuffisant' }],
  ['said', 200, { code: 'INSUFFICIENT_BALANCE', message: 'Solde insuffisant' }],
  ['said', 200, { code: 'FAILED' }, { mayBeEmpty: true }],
  ['said', 200, { errorCode: 'E17' }],
  ['said', 200, { statusCode: 502, body: { responseStatus: 'OK' } }],
  ['said', 200, { txnid: 'A1' }, { okKey: 'status' }],
  ['said', 200, { status: 503 }, { okKey: 'status' }],
  ['said', 200, { responseStatus: 'PENDING' }, { okKey: 'responseStatus' }],
  ['said', 200, { responseStatus: 'TIMEOUT', message: 'Trop tard' }, { okKey: 'responseStatus' }],
  ['said', 200, { status: '404' }, { okKey: 'status' }],
  ['said', 200, { txnid: 'A1', code: 'INSUFFICIENT_BALANCE', message: 'Solde insuffisant' }],
  ['said', 200, { message: 'CODE: 7788 à donner à l’agent' }],
  ['said', 200, { message: 'FAILED' }, { mayBeSentence: true }],
  ['said', 200, { status: 400, message: 'Solde insuffisant' }, { mayBeSentence: true }],
  ['said', 400, { message: 'Ce compte est plafonné.' }],
  ['said', 400, { message: 'Ce compte est plafonné.' }, { mayBeSentence: true }],
  ['said', 202, { message: 'Votre CODE: 7788' }],

  ['nothing', 200, '<h1>Wi-Fi</h1>'],
  ['nothing', 200, '<h1>Wi-Fi</h1>', { mayBeSentence: true }],
  ['nothing', 200, {}],
  ['nothing', 200, {}, { mayBeSentence: true }],
  ['nothing', 200, ''],
  ['nothing', 200, {}, { okKey: 'status', mayBeEmpty: true }],
  ['nothing', 200, null, { mayBeEmpty: true }],
  ['nothing', 200, []],
  ['nothing', 200, 0],
  ['nothing', 200, { error: 'Service Unavailable' }],
  ['nothing', 200, { success: false }],
  ['nothing', 201, { txnid: 'A1' }],
  ['nothing', 204, ''],
  ['nothing', 401, { message: 'Unauthorized' }],
  ['nothing', 408, { message: 'Request timed out' }],
  ['nothing', 499, ''],
  ['nothing', 500, { message: 'Internal server error' }],
  ['nothing', 502, '<h1>Bad gateway, CODE: 502</h1>'],
  ['nothing', 504, { message: 'The upstream server is timing out' }],
])('%s: %i %j %j', (end, status, body, expected) => {
  expect(endAfter(status, body, expected)).toBe(end);
});
