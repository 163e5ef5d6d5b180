import { exchange } from '../../backend/exchange';
import type { AppConfig } from '../../core/AppConfig';
import { type Fields, fieldsOf, readRows, textOf } from '../../core/values/fieldReaders';
import { keepLine } from '../../platform/keepLine';

const TIMEOUT_MS = 20_000;

export interface Said {
  isOwn: boolean;
  text: string;
}

interface Greeting {
  /** By which the service knows the customer. */
  user: string;
  /** Proves that it is the customer who asks. */
  key: string;
  language: string;
}

/** The customer's thread with the operator's own people, which an outside service carries. */
export class CareThread {
  readonly #address: string;

  constructor(
    config: AppConfig,
    private readonly greeting: Greeting,
  ) {
    this.#address = config.address('dimelo.url');
  }

  /** Hears all that has been said whenever somebody says something. Returns what ends that. */
  follow(onChange: (said: readonly Said[]) => void): () => void {
    const address = `${this.#address.replace(/^http/, 'ws')}/live`;
    return keepLine(address, JSON.stringify(this.greeting), (text) => onChange(readThread(JSON.parse(text))));
  }

  async send(text: string): Promise<readonly Said[]> {
    const url = `${this.#address}/messages`;
    const body = { ...this.greeting, text };
    const { status, data } = await exchange(
      { method: 'POST', url, body, timeoutMs: TIMEOUT_MS },
      { 'Content-Type': 'application/json' },
    );
    if (status !== 200) throw new Error(`The chat service answered ${status}`);
    return readThread(JSON.parse(new TextDecoder().decode(data)));
  }
}

function readThread(answer: unknown): readonly Said[] {
  return readRows(fieldsOf(answer).messages, readSaid);
}

function readSaid({ from, text }: Fields): Said | undefined {
  const words = textOf(text);
  return words ? { isOwn: from === 'CUSTOMER', text: words } : undefined;
}
