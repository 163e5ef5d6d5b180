/** The build reads this file too, as it stands: it imports nothing. */
type ConfigFile = Readonly<Record<string, unknown>>;

/** What differs from one installation to the next: addresses, keys and defaults, read once at start. */
export class AppConfig {
  /** The operator's address, without a path. */
  readonly serverBaseUrl: string;
  /** What every call to the back end begins with. */
  readonly apiBaseUrl: string;

  constructor(
    private readonly file: ConfigFile,
    /** Where the app itself comes from: an empty "baseUrl" means the same place. */
    ownAddress = '',
  ) {
    this.serverBaseUrl = withoutEnd(this.required('baseUrl')) || ownAddress;
    this.apiBaseUrl = withoutEnd(`${this.serverBaseUrl}/${this.required('apiUrl').replace(/^\/+/, '')}`);
  }

  get appVersionName(): string {
    return this.text('versionName', 'NERIOI');
  }

  get defaultLang(): string {
    return this.text('defaultLang', 'fr');
  }

  /**
   * In which order signs stand for others while a PIN is on its way: the 64 of Base64, each once. Only the back end knows
   * it too. With one sign less a PIN could travel as it was typed.
   */
  get alphabet(): string {
    const alphabet = this.required('alphabet');
    const isWhole = /^[A-Za-z0-9+/]{64}$/.test(alphabet) && new Set(alphabet).size === 64;
    if (!isWhole) throw new Error('The "alphabet" of the app\'s configuration doesn\'t have its 64 signs');
    return alphabet;
  }

  /** A setting by its name; a dot leads into a group, as in "uid.assetUrl". */
  text(name: string, defaultText = ''): string {
    const value = this.#find(name);
    return typeof value === 'string' ? value : defaultText;
  }

  /** Where a service lies, ready for a path. Copied from a browser, an address has a "/" of its own at its end. */
  address(name: string): string {
    return withoutEnd(this.text(name));
  }

  private required(name: string): string {
    const value = this.#find(name);
    if (typeof value !== 'string') throw new Error(`The app's configuration lacks "${name}"`);
    return value;
  }

  #find(name: string): unknown {
    let found: unknown = this.file;
    for (const part of name.split('.')) {
      found = typeof found === 'object' && found !== null ? (found as ConfigFile)[part] : undefined;
    }
    return found;
  }
}

function withoutEnd(address: string): string {
  return address.replace(/\/+$/, '');
}
