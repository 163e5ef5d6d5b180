import { ApiClient } from '../../backend/ApiClient';
import { Loaded } from '../../backend/Loaded';
import { Remembered } from '../../backend/Remembered';
import type { Container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import { readRows } from '../../core/values/fieldReaders';
import { readStoryItem, type StoryItem } from './StoryItem';

const PATH = '/stories';
const MOST = 100;

/** The operator's stories. They are asked for once a run and language, and those of the last visit are there at once. */
export class Stories {
  readonly all: Remembered<readonly StoryItem[]>;
  /** The language in which they are fresh. */
  #freshIn: string | undefined;
  readonly #slides = new Map<number, Loaded<readonly StoryItem[]>>();

  static make(it: Container): Stories {
    return new Stories(it.get(ApiClient), it.get(StoreData), it.get(SettingsStore));
  }

  constructor(
    private readonly api: ApiClient,
    storeData: StoreData,
    private readonly settings: SettingsStore,
  ) {
    this.all = new Remembered(
      { fetch: () => this.#fetch(), read: readStories, storedAs: 'ADS_STORIES' },
      storeData,
    );
    storeData.onLineEnd(() => {
      this.all.forget();
      this.#freshIn = undefined;
      this.#slides.clear();
    });
  }

  async load(): Promise<void> {
    if (this.#freshIn !== this.settings.currentLanguage) await this.refresh();
  }

  async refresh(): Promise<void> {
    const { currentLanguage } = this.settings;
    if (this.#freshIn !== currentLanguage) this.#slides.clear();
    await this.all.load({ showNow: true });
    this.#freshIn = this.all.problem === undefined ? currentLanguage : undefined;
  }

  /** What a story is made of: fetched when it is opened, until there is an answer. One without slides is its own. */
  slidesOf(story: StoryItem): Loaded<readonly StoryItem[]> {
    const { id } = story;
    const known = this.#slides.get(id);
    if (known) return known;
    const slides = new Loaded(async () => {
      const found = readStories(await this.#fetch(id));
      return found.length ? found : [story];
    });
    this.#slides.set(id, slides);
    void slides.load();
    return slides;
  }

  #fetch(parent?: number): Promise<unknown> {
    return this.api.getJson(PATH, { query: { count: MOST, offset: 0, parent } });
  }
}

function readStories(answer: unknown): readonly StoryItem[] {
  return readRows(answer, readStoryItem);
}
