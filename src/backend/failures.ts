import type { DataMap } from '../core/StoreData';

/** The network was lost, or nothing came in time, or what came is neither a yes nor a no. */
export class NoAnswer extends Error {
  constructor(
    cause: unknown,
    /** What the back end says in place of both. */
    readonly answer?: DataMap | string,
  ) {
    super('No answer', { cause });
  }
}

/** An answer for a customer, or a line, that is no longer the one in use. */
export class TooLate extends Error {}

/** With these words the back end itself says no, whatever the status. */
export const OWN_NO = /CODE:|IDENTICAL_TRANSACTION|INVALID_PIN|MUST_CHANGE_PIN|USER_BLOCKED|^99033;/;

/** The back end's own no. */
export class Refusal extends Error {
  constructor(
    readonly text: string | undefined,
    /** As sent: a number, its text, or a word. */
    readonly status: unknown,
  ) {
    super(text);
  }

  /** 500 when the back end sent a word. */
  get statusNumber(): number {
    return Number.parseInt(String(this.status), 10) || 500;
  }
}

/** A 5xx in words of anybody's, mostly a gateway's that has lost the back end: nobody knows what has been done. */
export class Breakdown extends Refusal {}
