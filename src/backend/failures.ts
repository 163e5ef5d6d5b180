/** The network was lost, or nothing came in time. */
export class NoAnswer extends Error {
  constructor(cause: unknown) {
    super('No answer', { cause });
  }
}

/** An answer for a customer, or a line, that is no longer the one in use. */
export class TooLate extends Error {}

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
