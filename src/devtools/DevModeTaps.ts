import { signal } from '@preact/signals';
import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';
import { showToast } from '../widgets/toasts/showToast';

const PAUSE_MS = 500;
const HINT_AT = 3;

/** Counts quick taps on a hidden place: enough of them ask for the developer tools. */
export class DevModeTaps {
  readonly isOn = signal(false);
  #count = 0;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #isAsking = false;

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
    if (this.#isAsking || this.isOn.peek()) return;
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => {
      this.#count = 0;
    }, PAUSE_MS);
    this.#count += 1;
    // At the top it would cover the very place that is tapped.
    if (this.#count === HINT_AT)
      showToast(`Click up to ${this.needed} to enabled DevTools`, { place: 'bottom' });
    if (this.#count < this.needed) return;
    this.#isAsking = true;
    try {
      const { askForDevTools } = await import('./activateDevTools');
      this.#take(await askForDevTools());
    } finally {
      this.#isAsking = false;
    }
  }

  async turnOff(): Promise<void> {
    const { putDevToolsAway } = await import('./activateDevTools');
    await putDevToolsAway();
    this.#take(false);
  }

  #take(isOn: boolean): void {
    if (isOn === this.isOn.peek()) return;
    this.#count = 0;
    this.isOn.value = isOn;
    this.onChange(isOn);
  }
}
