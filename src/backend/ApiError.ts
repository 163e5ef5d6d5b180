/** A failed call. Its message is the back end's own text, or one for the customer when there was no answer. */
export class ApiError extends Error {
  override readonly name = 'ApiError';

  constructor(
    message: string,
    /** 0 when no answer came. */
    readonly status: number,
    /** Such as "USER_BLOCKED", when the text carried one. */
    readonly code?: string,
    /** Nobody knows whether the back end did what it was asked: it never said so itself. */
    readonly isOpen = status === 0,
  ) {
    super(message);
  }
}

/** Nobody knows what has become of a call: neither a yes nor a no came back. */
export function isOpenEnd(error: unknown): error is ApiError {
  return error instanceof ApiError && error.isOpen;
}

/** The back end itself has said no. */
export function isRefusal(error: unknown): error is ApiError {
  return error instanceof ApiError && !error.isOpen;
}
