import type { Outcome } from '../../backend/sendOnce';

/** What the customer knows of a script's payment. Each ends as sent, refused or unknown, or has never begun. */
export type PaymentState =
  /** Nothing has been sent: whoever stops here has cancelled. */
  | { name: 'none' }
  | { name: 'awaited' }
  /** A yes or a no, which may stand on the script's page. */
  | { name: 'shown'; end: Outcome }
  /** The app tells it at last, unless the script still has a word for it. */
  | { name: 'untold'; end: Outcome }
  /**
   * Nobody knows the end, and the script hasn't looked at its "outcome": of yes and no, the only ends that it knows, it
   * would call it one. The app tells it in place of the script.
   */
  | { name: 'doubted'; end: Outcome }
  | { name: 'told' }
  /** The app has told it, and the script still takes it for a yes or a no: its word on it is left out. */
  | { name: 'muted' };

export const NO_PAYMENT: PaymentState = { name: 'none' };

/** Every way from one state to the next. Of several payments, one that nobody knows the end of is told before others. */
export const paymentWays = {
  begun: (state) => (state.name === 'none' || state.name === 'told' ? { name: 'awaited' } : state),

  answered(state, end) {
    const earlier = endOf(state);
    const isOpen = earlier?.outcome === 'unknown';
    if (end.outcome === 'unknown') return { name: 'doubted', end: isOpen ? earlier : end };
    return isOpen ? state : { name: 'shown', end };
  },

  /** The customer had gone before the answer came, or the script's word on it couldn't be shown. */
  missed: (state) => (state.name === 'shown' ? { name: 'untold', end: state.end } : state),

  /** The script has looked at how it ended: what it then says is meant so. */
  lookedUp(state) {
    if (state.name === 'doubted') return { name: 'untold', end: state.end };
    return state.name === 'muted' ? { name: 'told' } : state;
  },

  told(state) {
    if (state.name === 'none') return state;
    return { name: isInDoubt(state) ? 'muted' : 'told' };
  },
} satisfies Record<string, (state: PaymentState, end: Outcome) => PaymentState>;

/** How it has ended, until the customer has been told. */
export function endOf(state: PaymentState): Outcome | undefined {
  return 'end' in state ? state.end : undefined;
}

export function isInDoubt({ name }: PaymentState): boolean {
  return name === 'doubted' || name === 'muted';
}
