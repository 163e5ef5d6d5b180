/*
 * Builds two lookups from one table of words: from each language's word to the English one, and
 * from there to the token's kind and lexeme.
 */
import type { ScriptToken, TokenKind } from './ScriptToken';

export interface KeywordLanguage {
  readonly code: string;
  /** From a word of the language to the English keyword that it stands for. */
  readonly keywords: ReadonlyMap<string, string>;
}

/**
 * The order must match the columns below, and English must stay first, since the lexer takes the
 * first language as its default.
 */
const CODES = ['en', 'fr', 'bm'] as const;

const KEYWORDS: [TokenKind, ...words: [en: string, fr: string, bm: string]][] = [
  ['IF', 'if', 'si', 'nii'],
  ['ELSE', 'else', 'sinon', 'note'],
  ['TRUE', 'true', 'vrai', 'tien'],
  ['FALSE', 'false', 'faux', 'galon'],
  ['NULL', 'null', 'nul', 'gansan'],
  ['WHILE_TILL', 'while', 'tanque', 'foo'],
  ['FOR_LOOP', 'for', 'pour', 'seginka'],
  ['WITH', 'with', 'avec', 'niin'],
  ['up', 'up', 'mont', 'kay'],
  ['down', 'down', 'desc', 'kaj'],
  ['TILL', 'till', 'jusqua', 'kata'],
  ['IN', 'in', 'dans', 'kono'],
  ['BREAK', 'break', 'couper', 'tike'],
  ['CONTINUE', 'continue', 'continuer', 'ipan'],
  ['RETURN', 'return', 'returner', 'segin'],
];

/**
 * Asked with `has`, because the value `null` could not be told from a missing one by `??`.
 */
const CONSTANTS = new Map<string, unknown>([
  ['true', true],
  ['false', false],
  ['null', null],
]);

export const keywordLanguages: readonly KeywordLanguage[] = CODES.map((code, index) => ({
  code,
  keywords: new Map(KEYWORDS.map(([, ...words]) => [words[index] as string, words[0]])),
}));

/** What their tokens say, wherever they stand. */
export const englishKeywords: ReadonlyMap<string, Pick<ScriptToken, 'kind' | 'lexeme'>> = new Map(
  KEYWORDS.map(([kind, word]) => [word, { kind, lexeme: CONSTANTS.has(word) ? CONSTANTS.get(word) : word }]),
);
