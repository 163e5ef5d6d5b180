import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';
import { showToast } from '../widgets/toasts/showToast';

const PAUSE_MS = 500;
const HINT_AT = 3;

/** Counts quick taps on a hidden place: enough of them ask for the developer tools. */
export class DevModeTaps {
  #count = 0;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #ignoresTaps = false;

  constructor(
    private readonly needed: number,
    private readonly onChange: (isOn: boolean) => void,
  ) {}

  /** Whoever had the tools at the last visit gets them without taps, if still allowed. */
  async start(): Promise<void> {
    if ((await container.get(StoreData).readForDevice('_devMode_')) !== true) return;
    const { activateDevTools } = await import('./activateDevTools');
    this.#take(await activateDevTools());
  }

  async tap(): Promise<void> {
    if (this.#ignoresTaps) return;
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => {
      this.#count = 0;
    }, PAUSE_MS);
    this.#count += 1;
    if (this.#count === HINT_AT) showToast(`Click up to ${this.needed} to enabled DevTools`);
    if (this.#count < this.needed) return;
    this.#ignoresTaps = true;
    const { askForDevTools } = await import('./activateDevTools');
    this.#take(await askForDevTools());
  }

  #take(isOn: boolean): void {
    this.#ignoresTaps = isOn;
    if (isOn) this.onChange(true);
  }
}
