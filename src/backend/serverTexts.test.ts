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

it.each([
  [new ApiError('CODE:SPENT;MESSAGE:Spent', 400), 'Déjà dépensé'],
  ['SPENT', 'Déjà dépensé'],
  [new ApiError('CODE:OTHER;MESSAGE:Plafond atteint', 400), 'Plafond atteint'],
  ['Votre plafond est atteint.', 'Votre plafond est atteint.'],
  [new ApiError('Pas de réponse.', 0), 'Pas de réponse.'],
  [new ApiError('CODE:OTHER', 400), 'Réessayez'],
  ['java.lang.NullPointerException: at Wallet', 'Réessayez'],
  ['<html lang="fr">', 'Réessayez'],
  [new TypeError('x is undefined'), 'Réessayez'],
  [undefined, 'Réessayez'],
])('the customer reads of %s: %s', (error, expected) => {
  setTexts({ CLAIMS: { FAILED: 'Réessayez', ERROR: { SPENT: 'Déjà dépensé' } } });
  expect(reasonOf(error, 'CLAIMS.ERROR', 'CLAIMS.FAILED')).toBe(expected);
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
