import type { AppConfig } from '../../core/AppConfig';
import { debugLog } from '../../core/debugLog';
import { encodePath } from '../../core/navigation/encodePath';
import { fetchFile } from '../../platform/fetchFile';
import type { JsonStore } from '../../platform/JsonStore';

const INDEX = 'pictures';
const MONTH_MS = 30 * 24 * 60 * 60 * 1000;

/** Since when each picture counts as kept; null for one that no start of the app has found yet. */
type Index = Record<string, number | null>;

/** Bank logos and service icons of the operator's asset server. Each is downloaded once a month at most. */
export class AssetPictures {
  #kept: Promise<Set<string>> | undefined;
  #addresses = new Map<string, Promise<string | null>>();

  constructor(
    private readonly config: AppConfig,
    private readonly files: JsonStore,
  ) {}

  /** Where the server shows one of its files; null for a name that climbs out of its folder. */
  assetDisplayUrl(name: string): string | null {
    if (name.startsWith('http')) return name;
    const path = encodePath(name);
    if (path === null) return null;
    const server = this.config.address('uid.assetUrl') || `${this.config.serverBaseUrl}/v1`;
    return `${server}/display/${path}?cd=3&cu=DAYS`;
  }

  /** The address of a copy on the device; null when there is none to be had, and the next call tries again. */
  async addressOf(name: string): Promise<string | null> {
    const loading = this.#addresses.get(name) ?? this.#load(name);
    this.#addresses.set(name, loading);
    const address = await loading;
    if (!address) this.#addresses.delete(name);
    return address;
  }

  async #load(name: string): Promise<string | null> {
    const picture =
      (await this.#findKept(name).catch(noteFailure)) ?? (await this.#download(name).catch(noteFailure));
    return picture ? URL.createObjectURL(asDrawing(name, picture)) : null;
  }

  async #findKept(name: string): Promise<Blob | undefined> {
    this.#kept ??= this.#openIndex();
    const isKept = (await this.#kept).has(name);
    return isKept ? ((await this.files.read(fileOf(name))) as Blob | undefined) : undefined;
  }

  /** Forgets for this run what has been here for a month, so that it is downloaded anew if somebody asks for it. */
  async #openIndex(): Promise<Set<string>> {
    const now = Date.now();
    const kept = new Set<string>();
    await this.files.update(INDEX, (stored) => {
      const index = { ...(stored as Index | undefined) };
      for (const [name, since] of Object.entries(index)) {
        const isOld = since !== null && since + MONTH_MS < now;
        index[name] = isOld ? null : (since ?? now);
        if (!isOld) kept.add(name);
      }
      return index;
    });
    return kept;
  }

  async #download(name: string): Promise<Blob | undefined> {
    const url = this.assetDisplayUrl(name);
    if (!url) return undefined;
    const picture = await (await fetchFile(url)).blob();
    // A full phone still shows it.
    await this.#keep(name, picture).catch(noteFailure);
    return picture;
  }

  async #keep(name: string, picture: Blob): Promise<void> {
    await this.files.update(fileOf(name), () => picture);
    await this.files.update(INDEX, (index) => ({ ...(index as Index | undefined), [name]: null }));
  }
}

/** Not every server says of a drawing that it is one, and then the browser doesn't draw it. */
function asDrawing(name: string, picture: Blob): Blob {
  return /\.svg(\?|$)/i.test(name) ? picture.slice(0, picture.size, 'image/svg+xml') : picture;
}

function noteFailure(error: unknown): undefined {
  debugLog('A picture could not be loaded or kept', error);
}

function fileOf(name: string): string {
  return `picture/${name}`;
}
