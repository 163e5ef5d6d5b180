import { signal } from '@preact/signals';
import type { StoreData } from '../StoreData';
import { readTexts } from './readTexts';
import { setTexts, type TextTree } from './translate';

/** Gives a file, or nothing when it can't be had. */
type TextSource = (name: string) => Promise<string | undefined>;

interface Sources {
  /** The texts that came with the app, such as "fr.json". */
  installed: TextSource;
  /** The back end's newer ones, by their language. */
  fetched: TextSource;
}

const INSTALLED_FORMS = ['json', 'yaml', 'xml', 'toml'];

/**
 * Brings the texts of a language. The installed ones lie beneath, so that a key which the back end doesn't know
 * yet still has its text; above them the copy kept from the last visit, or else what the back end sends now.
 * What it sends while a copy is in use is shown from the next load on.
 */
export class TranslationLoader {
  /** Nothing until the first language has been loaded. */
  readonly localeLanguageCode = signal<string | undefined>(undefined);
  #wanted = '';
  #installed = new Map<string, TextTree>();
  #newer = new Map<string, TextTree>();

  constructor(
    private readonly storeData: StoreData,
    private readonly sources: Sources,
    private readonly defaultLanguage: string,
  ) {}

  /** Fails when there is not a single text to show. */
  async loadLanguage(language: string): Promise<void> {
    this.#wanted = language;
    const needed = new Set([this.defaultLanguage, language]);
    await Promise.all([...needed].map((each) => this.loadTranslation(each)));
    if (!this.#installed.size && !this.#newer.size) throw new Error(`There are no texts for "${language}"`);
    this.localeLanguageCode.value = this.#wanted;
  }

  /**
   * False for a language whose texts the network has held back: others' stand in for them, or nothing does. The few that
   * are newer are no language.
   */
  has(language: string): boolean {
    return this.#installed.has(language);
  }

  async loadTranslation(language: string): Promise<void> {
    const installed = this.#readInstalled(language).then((texts) => {
      this.#take(this.#installed, language, texts);
    });
    const fetched = this.fetchTranslation(language);
    const copy = await readTexts(await this.storeData.readForDevice(cacheKey(language)));
    this.#take(this.#newer, language, copy);
    if (!copy) void fetched.then((texts) => this.#take(this.#newer, language, texts));
    // However late they come: a copy may hold no more than what has changed since the app was built.
    await installed;
  }

  async fetchTranslation(language: string): Promise<TextTree | undefined> {
    const text = await this.sources.fetched(language);
    const texts = await readTexts(text);
    if (texts) await this.storeData.keepForDevice({ [cacheKey(language)]: text });
    return texts;
  }

  async #readInstalled(language: string): Promise<TextTree | undefined> {
    for (const form of INSTALLED_FORMS) {
      const texts = await readTexts(await this.sources.installed(`${language}.${form}`));
      if (texts) return texts;
    }
    return undefined;
  }

  #take(layer: Map<string, TextTree>, language: string, texts: TextTree | undefined): void {
    if (!texts) return;
    layer.set(language, texts);
    setTexts(mergeTexts(this.#textsOf(this.defaultLanguage), this.#textsOf(this.#wanted)), this.#wanted);
  }

  #textsOf(language: string): TextTree {
    return mergeTexts(this.#installed.get(language) ?? {}, this.#newer.get(language) ?? {}, hasPlacesOf);
  }
}

function cacheKey(language: string): string {
  return `_YONDO_TR__${language}`;
}

/** The upper texts win. A group and a text never take each other's place: the pages ask for what lies beneath. */
function mergeTexts(
  lower: TextTree,
  upper: TextTree,
  mayReplace: (text: string, below: string) => boolean = () => true,
): TextTree {
  const merged: Record<string, string | TextTree> = { ...lower };
  for (const [name, text] of Object.entries(upper)) {
    const below = merged[name];
    if (below === undefined) merged[name] = text;
    else if (typeof below === 'string') {
      if (typeof text === 'string' && mayReplace(text, below)) merged[name] = text;
    } else if (typeof text !== 'string') merged[name] = mergeTexts(below, text, mayReplace);
  }
  return merged;
}

/** A text for an earlier app may have no place for what this one writes into it: nobody would see the fee, say. */
function hasPlacesOf(text: string, below: string): boolean {
  return (below.match(/{\w+}/g) ?? []).every((place) => text.includes(place));
}
