import { signal } from '@preact/signals';
import { debugLog } from '../../core/debugLog';
import { fieldsOf } from '../../core/values/fieldReaders';
import { BRAND_SCHEME, type ColorScheme, readColorScheme } from './ColorScheme';

/** One row of the operator's theme list. */
interface CustomThemeEntry {
  name: string;
  disabled: boolean;
  data: Readonly<Record<string, string>>;
}

/** The colour schemes that a customer can choose from, by their keys. */
export class ThemeRegistry {
  readonly schemes = signal<ReadonlyMap<string, ColorScheme>>(
    new Map([
      ['CORVANE', BRAND_SCHEME],
      ['PURPLE', { ...BRAND_SCHEME, primary: '#9c27b0' }],
      ['BLUE', { ...BRAND_SCHEME, primary: '#2196f3' }],
    ]),
  );

  themeForKey(key: string): ColorScheme {
    return this.schemes.value.get(key) ?? BRAND_SCHEME;
  }

  /** Takes over the operator's theme list, a JSON text. What can't be read changes nothing. */
  loadCustomThemes(configuration: string): void {
    try {
      const rows: unknown = JSON.parse(configuration);
      if (!Array.isArray(rows)) throw new Error('The theme list is no list');
      for (const row of rows) this.#take(parseThemeEntry(row));
    } catch (error) {
      debugLog('Failed to load custom themes', error);
    }
  }

  #take({ name, disabled, data }: CustomThemeEntry): void {
    const schemes = new Map(this.schemes.peek());
    if (disabled) {
      schemes.delete(name);
    } else {
      try {
        schemes.set(name, readColorScheme(data));
      } catch (error) {
        debugLog(`The theme ${name} was left out`, error);
      }
    }
    this.schemes.value = schemes;
  }
}

function parseThemeEntry(row: unknown): CustomThemeEntry {
  const { name, selector, disabled, data } = fieldsOf(row);
  if (typeof name !== 'string' || typeof selector !== 'string') {
    throw new Error('A theme has no name or selector');
  }
  const colors = Object.entries(data ?? {}).filter(([, color]) => typeof color === 'string');
  return { name, disabled: disabled === true, data: Object.fromEntries(colors) };
}
