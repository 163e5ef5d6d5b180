/** What the app knows of the customer's PIN. */
export type PinState =
  | { name: 'none' }
  /** The fingerprint has given it to a pad; the back end hasn't accepted it yet. */
  | { name: 'given'; pin: string }
  /** Accepted by the back end. The fingerprint may have given the same one since. */
  | { name: 'known'; pin: string; isGiven?: boolean }
  /** A call that carries it hangs: nobody knows whether it still holds. */
  | { name: 'doubted'; pin: string };

export const NO_PIN: PinState = { name: 'none' };

/** Every way from one state to the next; each names what has happened, and to which PIN. */
export const pinWays = {
  accepted: (_state, pin) => ({ name: 'known', pin }),

  /** By the fingerprint, to a pad. */
  given: (state, pin) =>
    state.name === 'known' && state.pin === pin ? { ...state, isGiven: true } : { name: 'given', pin },

  /** By the customer, on a pad: what the fingerprint gave before is no longer under way. */
  typed(state) {
    if (state.name === 'given') return NO_PIN;
    return state.name === 'known' ? { ...state, isGiven: false } : state;
  },

  /** The call that carries it takes too long. */
  delayed: (state, pin) => (state.name === 'known' && state.pin === pin ? { name: 'doubted', pin } : state),

  /** That call has come back, and said nothing against the PIN. */
  answered: (state, pin) => (isDoubted(state, pin) ? { name: 'known', pin } : state),

  /** That call was lost. It may have arrived and cost a try: its PIN isn't sent again unasked. */
  lost: (state, pin) => (state.name !== 'given' && pinOf(state) === pin ? NO_PIN : state),
} satisfies Record<string, (state: PinState, pin: string) => PinState>;

export type PinEvent = keyof typeof pinWays;

export function pinOf(state: PinState): string | undefined {
  return state.name === 'none' ? undefined : state.pin;
}

/** The PIN that the fingerprint gave last, unless the customer has typed one since. */
export function givenPin(state: PinState): string | undefined {
  return state.name === 'given' || (state.name === 'known' && state.isGiven) ? state.pin : undefined;
}

function isDoubted(state: PinState, pin: string): boolean {
  return state.name === 'doubted' && state.pin === pin;
}
