import { ApiClient } from '../../backend/ApiClient';
import { Loaded } from '../../backend/Loaded';
import { Remembered } from '../../backend/Remembered';
import type { Container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { readRows } from '../../core/values/fieldReaders';
import { readStoryItem, type StoryItem } from './StoryItem';

const PATH = '/stories';
const MOST = 100;

/** The operator's stories. They are asked for once a run, and those of the last visit are there at once. */
export class Stories {
  readonly all: Remembered<readonly StoryItem[]>;
  #areFresh = false;
  readonly #slides = new Map<number, Loaded<readonly StoryItem[]>>();

  static make(it: Container): Stories {
    return new Stories(it.get(ApiClient), it.get(StoreData));
  }

  constructor(
    private readonly api: ApiClient,
    storeData: StoreData,
  ) {
    this.all = new Remembered(
      { fetch: () => this.#fetch(), read: readStories, storedAs: 'ADS_STORIES' },
      storeData,
    );
    storeData.onLineEnd(() => {
      this.all.forget();
      this.#areFresh = false;
      this.#slides.clear();
    });
  }

  async load(): Promise<void> {
    if (!this.#areFresh) await this.refresh();
  }

  async refresh(): Promise<void> {
    await this.all.load({ showNow: true });
    this.#areFresh = this.all.problem === undefined;
  }

  /** What a story is made of; fetched when it is first opened. */
  slidesOf({ id }: StoryItem): Loaded<readonly StoryItem[]> {
    const known = this.#slides.get(id);
    if (known) return known;
    const slides = new Loaded(async () => readStories(await this.#fetch(id)));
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
