import { ApiClient } from '../../backend/ApiClient';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { textsOf } from '../../core/values/fieldReaders';
import { BrowserJsonStore } from '../../platform/BrowserJsonStore';
import type { JsonStore } from '../../platform/JsonStore';

interface KeptFile {
  /** Where it comes from: another one may have the same name. */
  source: string;
  file: Blob;
}

const NAMES = 'ads';
/** New stories come all the time, and the old ones would fill the phone. */
const MOST = 10;

/** What the operator's promotions let customers hear. The last ones stay on the phone: sounds are played again and again. */
export class AdFiles {
  readonly #addresses = new Map<string, Promise<string>>();

  static make(it: Container): AdFiles {
    return new AdFiles(it.get(ApiClient), new BrowserJsonStore('files'));
  }

  constructor(
    private readonly api: ApiClient,
    private readonly files: JsonStore,
  ) {}

  /** The address of the copy on the phone, where the app's own files lie already. After a failure the next call tries again. */
  async cacheAdFile(source: string): Promise<string> {
    if (source.startsWith('asset:')) return source;
    const loading = this.#addresses.get(source) ?? this.#load(source);
    this.#addresses.set(source, loading);
    loading.catch(() => this.#addresses.delete(source));
    return loading;
  }

  async #load(source: string): Promise<string> {
    const name = `ad_${source.split('/').at(-1)?.split('?')[0]}`;
    const kept = await this.#readKept(name);
    const file = kept?.source === source ? kept.file : await this.#download(source, name);
    return URL.createObjectURL(file);
  }

  async #readKept(name: string): Promise<KeptFile | undefined> {
    try {
      return (await this.files.read(name)) as KeptFile | undefined;
    } catch (error) {
      debugLog('A phone that keeps nothing plays it all the same', error);
      return undefined;
    }
  }

  async #download(source: string, name: string): Promise<Blob> {
    const answer = await this.api.downloadBytes(source);
    if ('error' in answer) throw new Error(answer.error);
    const { data, contentType } = answer;
    const file = new Blob([data as Uint8Array<ArrayBuffer>], { type: contentType ?? '' });
    try {
      await this.files.update(name, () => ({ source, file }) satisfies KeptFile);
      await this.#dropOld(name);
    } catch (error) {
      debugLog('A full phone plays it all the same', error);
    }
    return file;
  }

  async #dropOld(newest: string): Promise<void> {
    let names: readonly string[] = [];
    await this.files.update(NAMES, (kept) => {
      names = [newest, ...textsOf(kept).filter((name) => name !== newest)];
      return names.slice(0, MOST);
    });
    for (const name of names.slice(MOST)) await this.files.remove(name);
  }
}
