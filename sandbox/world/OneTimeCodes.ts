import { randomInt } from 'node:crypto';

interface Code {
  value: string;
  expires: number;
  wrongTries: number;
}

export const CODE_LIFETIME = 5 * 60_000;
const WRONG_CODES_ALLOWED = 5;

/** The codes in text messages. Each belongs to what it proves, such as a number or a delivery, and proves nothing else. */
export class OneTimeCodes {
  readonly #codes = new Map<string, Code>();

  constructor(private readonly now: () => number) {}

  clear(): void {
    this.#codes.clear();
  }

  make(proven: string): string {
    const value = String(randomInt(1000, 10_000));
    this.#codes.set(proven, { value, expires: this.now() + CODE_LIFETIME, wrongTries: 0 });
    return value;
  }

  /** What the customer would read in the last text message. */
  of(proven: string): string {
    return this.#codes.get(proven)?.value ?? '';
  }

  /** Whether it is the right one: that counts once. After a few wrong ones it takes another: four digits are soon guessed. */
  take(proven: string, code: unknown): boolean {
    const sent = this.#codes.get(proven);
    if (!sent) return false;
    const isRight = sent.value === code && sent.expires >= this.now();
    if (!isRight) sent.wrongTries += 1;
    if (isRight || sent.wrongTries === WRONG_CODES_ALLOWED) this.#codes.delete(proven);
    return isRight;
  }
}
