/**
 * What the back end's answers ask of the app; `src/app/` says how each looks. A failed call waits for the promise
 * before it tells its page, so each must settle however its sheet or check ends.
 */
export abstract class BackendEvents {
  /** The money account is blocked: offer to unblock it. May be asked again while that offer is open. */
  abstract userBlocked(): Promise<void>;
  /** A call's PIN was wrong: forget it, also on the device if it came from there. As typed, where the call was ours. */
  abstract pinRefused(pin?: string): Promise<void>;
  /**
   * The PIN was right, but it is the operator's first one, which opens nothing: have the customer choose another. The
   * reason is the back end's; the PIN comes as typed, where the call was ours.
   */
  abstract ownPinWanted(reason: string, pin?: string): Promise<void>;
  /** The session's token is refused: end the session here, and tell the customer afterwards. */
  abstract sessionRefused(): Promise<void>;
  /** Time or another device ended the session: say so with the text of `code`, then end it here. Once a session. */
  abstract sessionExpired(code: string): Promise<void>;
  /** The back end no longer serves this version of the app. One check at a time. */
  abstract appOutdated(): Promise<void>;
  /** The keep-alive call was answered, but not with a yes: log the customer out, and say why. */
  abstract pingRefused(): Promise<void>;
}
