import { signal } from '@preact/signals';

/** One language's texts; a dotted key names a member of a member. */
export type TextTree = { readonly [name: string]: string | TextTree };

interface TranslateOptions {
  fallbackKey?: string;
  params?: Readonly<Record<string, string | number>>;
}

const texts = signal<TextTree>({});
/** What takes the first of two words: in French none does, too. */
let single = /^1$/;

/**
 * The text of a key in the current language. Whoever calls it while drawing is drawn again when the language changes.
 * "{X}" in a text stands for the value X, and "{X|point|points}" for the first word when there is one, else for the second.
 */
export function translate(key: string, { fallbackKey, params }: TranslateOptions = {}): string {
  const text = findText(key) ?? (fallbackKey && findText(fallbackKey)) ?? fallbackKey ?? key;
  return Object.entries(params ?? {}).reduce(
    (filled, [name, value]) =>
      filled
        .replace(new RegExp(`{${name}\\|(.*?)\\|(.*?)}`, 'g'), single.test(`${value}`) ? '$1' : '$2')
        .replaceAll(`{${name}}`, () => String(value)),
    text,
  );
}

export function setTexts(tree: TextTree, language = ''): void {
  single = language.startsWith('fr') ? /^[01]$/ : /^1$/;
  texts.value = tree;
}

function findText(key: string): string | undefined {
  let found: string | TextTree | undefined = texts.value;
  for (const part of key.split('.')) {
    found = typeof found === 'object' && Object.hasOwn(found, part) ? found[part] : undefined;
  }
  return typeof found === 'string' ? found : undefined;
}
