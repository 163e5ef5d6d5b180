import { computed, signal } from '@preact/signals';

export interface PinLengths {
  /** 4 unless told; a negative length takes a code of any length up to the maximum. */
  length?: number;
  minLength?: number;
  maxLength?: number;
}

export interface PinPadSettings extends PinLengths {
  /** Confirms by itself once the last digit is typed. */
  submitsWhenFull: boolean;
  submitPin: (pin: string) => void;
  onDigit?: (digit: string) => void;
}

const DIGITS = '0123456789';
const USUAL_LENGTH = 4;
const LONGEST_VARIABLE = 8;

/** What has been typed on a PIN pad. */
export class PinPadStore {
  /** In a new order on each pad, so that neither a glance nor the marks on the glass give the PIN away. */
  readonly digits = shuffle([...DIGITS]);
  readonly #typed = signal('');
  readonly #minLength: number;
  readonly #maxLength: number;

  readonly typedCount = computed(() => this.#typed.value.length);
  readonly slotCount = computed(() => Math.max(this.#minLength, this.typedCount.value));

  constructor(private readonly settings: PinPadSettings) {
    const length = settings.length || USUAL_LENGTH;
    const isVariable = length < 0;
    this.#minLength = isVariable ? (settings.minLength ?? 0) : length;
    this.#maxLength = settings.maxLength ?? (isVariable ? LONGEST_VARIABLE : length);
  }

  press(digit: string): void {
    if (this.typedCount.value >= this.#maxLength) return;
    this.#typed.value += digit;
    this.settings.onDigit?.(digit);
    if (this.typedCount.value === this.#maxLength && this.settings.submitsWhenFull)
      this.submitPinIfComplete();
  }

  erase(): void {
    this.#typed.value = this.#typed.value.slice(0, -1);
  }

  submitPinIfComplete(): void {
    if (this.typedCount.value >= this.#minLength) this.settings.submitPin(this.#typed.value);
  }
}

function shuffle<T>(items: T[]): T[] {
  for (let last = items.length - 1; last > 0; last--) {
    const other = randomBelow(last + 1);
    [items[last], items[other]] = [items[other] as T, items[last] as T];
  }
  return items;
}

function randomBelow(limit: number): number {
  return Math.floor(((crypto.getRandomValues(new Uint32Array(1))[0] as number) / 2 ** 32) * limit);
}
