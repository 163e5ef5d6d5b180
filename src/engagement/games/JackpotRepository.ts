import { ApiClient } from '../../backend/ApiClient';
import { unlessRefused } from '../../backend/unlessRefused';
import type { Container } from '../../core/Container';
import { dateOf } from '../../core/values/dateOf';
import { type Fields, fieldsOf, readRows, textOf } from '../../core/values/fieldReaders';
import { pathSegment } from '../../core/values/pathSegment';
import { plainCode } from '../../core/values/plainCode';

/** A code that the customer can play once. */
export interface GameTicket {
  token: string;
  /** What the operator says of its last day. */
  validity?: string;
  validTill?: Date;
}

/** A part of the wheel, and what is won there. */
export interface JackpotGift {
  color: string;
  text: string;
  /** By language: "win" tells what has been won, "how" what to do next. */
  messages: Fields;
}

/** What the back end knows of a code: its own wheel, and where that will stop. */
interface CheckedCode {
  gifts: readonly JackpotGift[];
  target: number;
}

const PATH = '/jackpot';

/** The game codes on the back end, which also decides what they win. */
export class JackpotRepository {
  static make(it: Container): JackpotRepository {
    return new JackpotRepository(it.get(ApiClient));
  }

  constructor(private readonly api: ApiClient) {}

  async fetchGameAvailability(): Promise<boolean> {
    const { message } = fieldsOf(await this.api.getJson(`${PATH}/available`));
    if (!textOf(message)) throw new TypeError('The answer says neither yes nor no');
    return message === 'AVAILABLE';
  }

  async fetchGameCodes(): Promise<readonly GameTicket[]> {
    return readRows(await this.api.getJson(`${PATH}/codes`), readTicket);
  }

  async fetchJackpotData(): Promise<readonly JackpotGift[]> {
    return readGifts(await this.api.getJson(`${PATH}/data`));
  }

  /** Fails for a code that can't be played, and when the answer names no place on its wheel. */
  async checkGameCode(token: string): Promise<CheckedCode> {
    const answer = fieldsOf(await this.api.getJson(`${pathOf(token)}/check`));
    const gifts = readGifts(answer.jackPotData);
    const target = Number(answer.targetGiftIndex ?? Number.NaN);
    if (!gifts[target]) throw new TypeError(`The wheel can't stop at ${answer.targetGiftIndex}`);
    return { gifts, target };
  }

  async consumeGameCode(token: string): Promise<void> {
    const body = { code: plainCode(token) };
    unlessRefused(await this.api.postJson(`${pathOf(token)}/consume`, body, { onlyOnce: true }));
  }
}

function pathOf(token: string): string {
  return `${PATH}/${pathSegment(plainCode(token))}`;
}

function readTicket({ token, validity, validTill }: Fields): GameTicket | undefined {
  const code = textOf(token);
  return code ? { token: code, validity: textOf(validity), validTill: dateOf(validTill) } : undefined;
}

/** None may be left out: the back end counts them to say where the wheel stops. */
function readGifts(wheel: unknown): readonly JackpotGift[] {
  const { data } = fieldsOf(wheel);
  const rows: unknown = typeof data === 'string' ? JSON.parse(data) : data;
  if (!Array.isArray(rows) || !rows.length) throw new TypeError('The wheel is empty');
  return rows.map((row) => {
    const { color, text, messages } = fieldsOf(row);
    return { color: textOf(color) ?? '', text: textOf(text) ?? '', messages: fieldsOf(messages) };
  });
}
