import { ApiClient, type Query } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import type { Container } from '../../core/Container';
import { type Fields, fieldsOf, numberOf, readRows, textOf } from '../../core/values/fieldReaders';
import { readTvBucket, type TvBucket } from './buckets/TvBucket';
import { type ChannelGuide, readGuide } from './guide/ChannelGuide';
import { readTvProgramme } from './guide/TvProgramme';

export interface TvCategory {
  /** A text's key, or the name itself. */
  title: string;
  /** By which its buckets are asked for. */
  keyword: string;
  weight: number;
}

/** What there is on television. */
export class StreamingRepository {
  static make(it: Container): StreamingRepository {
    return new StreamingRepository(it.get(ApiClient));
  }

  constructor(private readonly api: ApiClient) {}

  async getCategories(): Promise<readonly TvCategory[]> {
    return readRows(await this.#get('categories'), readCategory);
  }

  async getBucketsByKeyword(keyword: string): Promise<readonly TvBucket[]> {
    const buckets = readRows(await this.#get('get-buckets-by-keyword', { keyword }), readTvBucket);
    return buckets.sort((one, other) => one.weight - other.weight);
  }

  /** Nothing when there is none any more. */
  async getBucketById(id: number): Promise<TvBucket | undefined> {
    const answer = await this.#get(`get-buckets-by-id/${id}`);
    if (answer === null) return undefined;
    const [bucket] = readRows([answer], readTvBucket);
    return bucket;
  }

  /** Whether the customer has the pass that a bucket needs. */
  async checkBucketSubscription(id: number): Promise<boolean> {
    try {
      return Boolean(fieldsOf(await this.#get(`check-subscription/${id}`)).msisdn);
    } catch (error) {
      if (error instanceof ApiError && error.code === 'NO_SUBSCRIPTION_FOUND') return false;
      throw error;
    }
  }

  /** The one that is on, and the next. */
  getCurrentProgramsByChannel(id: number): Promise<readonly ChannelGuide[]> {
    return this.#guide(`get-current-program-by-channel/${id}`, { count: 2 });
  }

  /** As far as the back end knows them. */
  getProgramsByChannel(id: number): Promise<readonly ChannelGuide[]> {
    return this.#guide(`get-program-by-channel/${id}`);
  }

  /** A channel that has told nothing of its programmes answers null. */
  async #guide(path: string, query?: Query): Promise<readonly ChannelGuide[]> {
    return readGuide(readRows((await this.#get(path, query)) ?? [], readTvProgramme));
  }

  #get(path: string, query?: Query): Promise<unknown> {
    return this.api.getJson(`/e-streaming/${path}`, { query });
  }
}

function readCategory({ name, code }: Fields): TvCategory | undefined {
  const title = textOf(name);
  const keyword = textOf(code);
  return title && keyword ? { title, keyword, weight: numberOf(keyword) ?? 0 } : undefined;
}
