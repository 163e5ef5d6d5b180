import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { isRecord } from '../../core/values/fieldReaders';
import { createInterpreter, evalScript, scriptText } from '../../script';
import { tellOfKey } from '../authors/criticizeScripts';
import type { Translations } from '../services/MiniServiceRecord';

/** Where a text is looked up: the tables of the page first, then those that all pages share. */
export type TextTables = readonly Translations[];

/**
 * A text of the mini-service in the customer's language, else in the app's first one, else the key itself. Whoever calls
 * it while drawing is drawn again when the language changes.
 */
export function translateText(tables: TextTables, key: string, params?: unknown): string {
  const settings = container.get(SettingsStore);
  const found =
    findText(tables, settings.currentLanguage, key) ?? findText(tables, settings.defaultLanguage, key);
  if (import.meta.env.DEV && found === undefined) tellOfKey(key);
  const text = found ?? key;
  if (!(params instanceof Map)) return text;
  return Array.from(params).reduce(
    (filled, [name, value]) => filled.replaceAll(`{${scriptText(name)}}`, () => scriptText(value)),
    text,
  );
}

/** "%SCHOOL.TITLE" or "%(SCHOOL.GREETING, {name: 'Ana'})" stand for a text; everything else is one. */
export function interpolateText(text: string, tables: TextTables): string {
  const [, reference] = /^%([^%].*)$/s.exec(text.trim()) ?? [];
  if (reference === undefined) return text;
  if (!reference.startsWith('(')) return translateText(tables, reference);
  const content = reference.slice(1, -1);
  const comma = content.indexOf(',');
  if (comma < 0) return translateText(tables, content);
  const params = evalScript(createInterpreter(), content.slice(comma + 1).trim(), null, false);
  return translateText(tables, content.slice(0, comma), params);
}

function findText(tables: TextTables, language: string, key: string): string | undefined {
  const [first = '', ...rest] = key.split('.');
  const table = tables.map((languages) => memberOf(languages, language));
  let found = table.map((texts) => memberOf(texts, first)).find((text) => text !== undefined);
  for (const part of rest) if (typeof found !== 'string') found = memberOf(found, part);
  return typeof found === 'string' ? found : undefined;
}

function memberOf(branch: unknown, name: string): unknown {
  return isRecord(branch) && Object.hasOwn(branch, name) ? branch[name] : undefined;
}
