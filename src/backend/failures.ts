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
/** "CODE:7788 at the till". A refusal says "CODE:SPENT", or "CODE:00359;…". */
const CODE_FOR_CUSTOMER = /^CODE:(?!\s*([^;\s]+;|[A-Z_]+$))/;

/** Whether an answer that came as a success is a no: what stands further behind in such a text may be anything. */
export function beginsWithNo(text: string): boolean {
  return text.search(OWN_NO) === 0 && !CODE_FOR_CUSTOMER.test(text);
}

/** Whether somebody on the way has lost the back end, or stopped waiting for it: nobody knows what has been done. */
export function isBackEndLost(status: unknown): boolean {
  return /^(408|499|5\d\d)$/.test(String(status));
}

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

/** A refusal in words of anybody's, mostly those of a gateway that has lost the back end. */
export class Breakdown extends Refusal {}
