// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { setTexts } from '../core/translations/translate';
import { ApiError } from './ApiError';
import { compareVersions } from './compareVersions';
import { parseServerResponse } from './parseServerResponse';
import { reasonOf } from './reasonOf';

it.each([
  ['LOGINPAGE', 'CODE:INCORRECT_PIN;MESSAGE:Wrong', {}, 'Code incorrect'],
  ['', 'CODE:GENERAL;MESSAGE:Wrong', {}, 'Général'],
  [
    'LOGINPAGE',
    'CODE:OTHER;MESSAGE:Ouvert de 10:30 à 12:00 \\; merci',
    {},
    'Ouvert de 10:30 à 12:00 ; merci',
  ],
  ['', 'CODE:ACCESS_DENIED;MESSAGE:CODE:GONE;MESSAGE:Connectez-vous', {}, 'Connectez-vous'],
  ['', 'CODE:00359;Changez le code', {}, 'Changez le code'],
  ['', 'CODE:OTHER;TXNID:5', {}, 'CODE:OTHER;TXNID:5'],
  ['LOGINPAGE', 'CODE:OTHER;MESSAGE:Wrong', { useRawText: true }, 'CODE:OTHER;MESSAGE:Wrong'],
  ['LOGINPAGE', 'CODE:OTHER', {}, 'CODE:OTHER'],
  ['LOGINPAGE', 'Pas de réponse.', {}, 'Pas de réponse.'],
])('with %j, %j %j reads %j', (prefix, text, options, expected) => {
  setTexts({ GENERAL: 'Général', LOGINPAGE: { INCORRECT_PIN: 'Code incorrect' } });

  expect(parseServerResponse(prefix, text, options)).toBe(expected);
});

const TELLS_NOTHING = 'Réessayez';

/** Whatever the servers are known to write. No sentence is lost or cut, and nobody reads a code. */
it.each([
  // Codes that the app has a text for.
  ['CODE:SPENT;MESSAGE:Spent', 'Déjà dépensé'],
  ['CODE:SPENT;txnid:A1;mtdservice:P2P;MESSAGE:Spent', 'Déjà dépensé'],
  ['CODE:ACCESS_DENIED;MESSAGE:CODE:SPENT;MESSAGE:Spent', 'Déjà dépensé'],
  ['CODE:ACCESS_DENIED;MESSAGE:SPENT', 'Déjà dépensé'],
  ['MESSAGE:Spent already;CODE:SPENT', 'Déjà dépensé'],
  ['SPENT', 'Déjà dépensé'],
  // The back end's own words.
  ['CODE:OTHER;MESSAGE:Plafond atteint', 'Plafond atteint'],
  ['CODE:OTHER;MESSAGE:Plafond atteint; revenez demain.', 'Plafond atteint; revenez demain.'],
  ['CODE:OTHER;MESSAGE:Attention: ouvert à 10:30 ; merci', 'Attention: ouvert à 10:30 ; merci'],
  ['CODE:OTHER;MESSAGE:L&#39;agent n&#39;a plus d&#39;argent', "L'agent n'a plus d'argent"],
  ['CODE:OTHER;MESSAGE:<p>Caisse <b>vide</b></p>', 'Caisse vide'],
  ['CODE:OTHER;MESSAGE:<img src=x onerror=x> Caisse vide', 'Caisse vide'],
  ['CODE:OTHER;txnid:A1;mtdservice:P2P;MESSAGE:Déjà parti ; attendez', 'Déjà parti ; attendez'],
  ['CODE:OTHER;MESSAGE:Fermé', 'Fermé'],
  ['CODE:00359;Attention: plafond atteint ce mois-ci.', 'Attention: plafond atteint ce mois-ci.'],
  ['99033;Pas de compte', 'Pas de compte'],
  ['CODE:ACCESS_DENIED;MESSAGE:99033;Pas de compte', 'Pas de compte'],
  ['Votre plafond est atteint.', 'Votre plafond est atteint.'],
  ['Attention: plafond atteint; revenez demain', 'Attention: plafond atteint; revenez demain'],
  ['L&#39;agent n&#39;a plus d&#39;argent', "L'agent n'a plus d'argent"],
  ['Complet.Revenez demain', 'Complet.Revenez demain'],
  ['31.12.2026 : dernier jour des dépôts', '31.12.2026 : dernier jour des dépôts'],
  ['\u202eThabo n’a pas de compte', 'Thabo n’a pas de compte'],
  ['<p>Caisse vide ce soir</p>', 'Caisse vide ce soir'],
  ['Trop tard CODE:GONE', 'Trop tard'],
  ['À montrer au guichet. Votre CODE: 7788', 'À montrer au guichet. Votre CODE: 7788'],
  // Nothing for customers.
  ...[
    ['CODE:OTHER', 'CODE:OTHER;MESSAGE:', 'CODE:OTHER;MESSAGE:null', 'CODE:OTHER;MESSAGE:NO_FUNDS'],
    ['CODE:OTHER;TXNID:5', '99033;', 'KO', 'Forbidden', 'Session: CODE:GONE', '{"error": 12}'],
    ['java.lang.NullPointerException: at Wallet', 'CODE:X;MESSAGE:java.io.IOException: Broken pipe'],
    ['<html lang="fr">', '<html><body><h1>Bad gateway</h1></body></html>', '', undefined],
  ].flatMap((texts) => texts.map((text) => [text, TELLS_NOTHING])),
])('the customer reads of %j: %s', (text, expected) => {
  setTexts({ CLAIMS: { FAILED: TELLS_NOTHING, ERROR: { SPENT: 'Déjà dépensé' } } });
  expect(reasonOf(text, 'CLAIMS.ERROR', 'CLAIMS.FAILED')).toBe(expected);
  if (text) expect(reasonOf(new ApiError(text, 400), 'CLAIMS.ERROR', 'CLAIMS.FAILED')).toBe(expected);
});

it('the app’s own text about a lost connection is told as it is, a fault of its own is not', () => {
  setTexts({ FAILED: TELLS_NOTHING });
  expect(reasonOf(new ApiError('Pas de réponse.', 0), '', 'FAILED')).toBe('Pas de réponse.');
  expect(reasonOf(new TypeError('x is undefined'), '', 'FAILED')).toBe(TELLS_NOTHING);
});

it.each([
  ['2.10.0', '2.9.9', 1],
  ['1.0.0', '1.0.0-5', -1],
  ['1.0.0-0', '1.0.0', 1],
  ['1.0.0-5', '1.0.0-5', 0],
  ['1.0.0-12', '1.0.0-5', 1],
  ['1.0.x', '1.0.0', 0],
  ['1.1', '1.1.0', 0],
])('version %s against %s is %i', (a, b, expected) => {
  expect(compareVersions(a, b)).toBe(expected);
});
