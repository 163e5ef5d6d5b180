import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

export const LANGUAGES = ['fr', 'en'] as const;
export type Language = (typeof LANGUAGES)[number];

/** A feature's texts: each key with its text in every language. */
type TextTable = Record<string, Record<Language, string>>;

/** All texts of the app, from the `texts.json` beside each feature. */
export function readTextTables(sourceFolder = 'src'): Map<string, TextTable> {
  const files = readdirSync(sourceFolder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('texts.json'))
    .map((file) => join(sourceFolder, file));
  return new Map(files.map((file) => [file, JSON.parse(readFileSync(file, 'utf8'))]));
}

/** One language's texts as the app reads them: "PAGE.TITLE" becomes the member "TITLE" of "PAGE". */
export function languageFile(tables: Iterable<TextTable>, language: Language): object {
  const tree = {};
  for (const table of tables) {
    for (const [key, texts] of Object.entries(table)) place(tree, key, withSignsKept(texts[language]));
  }
  return tree;
}

/** French puts a space before "?" and its kin, and after "n°"; the line must not break there. */
export function withSignsKept(text: string): string {
  return text.replace(/ (?=[?!:;%»])|(?<=«|n°) /gi, '\u00a0');
}

function place(tree: Record<string, unknown>, key: string, text: string): void {
  const path = key.split('.');
  const last = path.pop() as string;
  let branch = tree;
  for (const part of path) {
    branch[part] ??= {};
    if (typeof branch[part] !== 'object')
      throw new Error(`"${key}" lies beneath a key that has a text itself`);
    branch = branch[part] as Record<string, unknown>;
  }
  if (last in branch) throw new Error(`"${key}" has two texts`);
  branch[last] = text;
}
