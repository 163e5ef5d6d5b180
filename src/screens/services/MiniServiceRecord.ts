import type { MiniService } from '../../catalogue/MiniServices';
import { debugLog } from '../../core/debugLog';
import { fieldsOf, isRecord, readRows } from '../../core/values/fieldReaders';

/** One language's texts, in branches; by their language. */
export type Translations = Readonly<Record<string, unknown>>;

/** A service, one of its pages, or a library of scripts, as the platform delivers it. */
export interface MiniServiceRecord extends MiniService {
  version: string;
  build: number;
  description?: string;
  /** The page's elements, as JSON. */
  uiData: string;
  /** Runs once when the page opens. */
  init?: string;
  translation: Translations;
  isLibrary: boolean;
}

/** Fails on what is no record. */
export function readMiniService(source: unknown): MiniServiceRecord {
  const given = fieldsOf(source);
  const optional = (name: string) => (given[name] == null ? undefined : textOf(given, name));
  return {
    code: textOf(given, 'code'),
    name: textOf(given, 'name'),
    version: textOf(given, 'version'),
    build: integerOf(given, 'build'),
    uiData: optional('uiData') ?? '',
    description: optional('description'),
    tag: optional('tag'),
    icon: optional('icon'),
    init: optional('init'),
    translation: readTranslations(optional('translation')),
    isLibrary: given.isLibrary === true,
    weight: given.weight == null ? 0 : integerOf(given, 'weight'),
  };
}

/** One that can't be read never hides the others. */
export function readMiniServices(source: unknown): MiniServiceRecord[] {
  return readRows(source, (row) => {
    try {
      return readMiniService(row);
    } catch (error) {
      debugLog('A mini-service can not be read', error);
      return undefined;
    }
  });
}

/** What the device keeps, in the form in which the platform sends it. */
export function miniServiceToJson({ translation, ...record }: MiniServiceRecord): Record<string, unknown> {
  return { ...record, translation: JSON.stringify(translation) };
}

export function readTranslations(text: string | undefined): Translations {
  const translations: unknown = text === undefined ? {} : JSON.parse(text);
  if (!isRecord(translations)) throw new TypeError('The translations are no table');
  return translations;
}

function textOf(fields: Readonly<Record<string, unknown>>, name: string): string {
  const value = fields[name];
  if (typeof value !== 'string') throw new TypeError(`A mini-service's "${name}" is no text`);
  return value;
}

function integerOf(fields: Readonly<Record<string, unknown>>, name: string): number {
  const value = fields[name];
  if (!Number.isInteger(value)) throw new TypeError(`A mini-service's "${name}" is no whole number`);
  return value as number;
}
