import type { Outcome } from '../../backend/sendOnce';

/** What the customer knows of one call with the PIN. Each ends as sent, refused or unknown. */
export type PaymentState =
  | { name: 'awaited' }
  /** A yes or a no, which may stand on the script's page. */
  | { name: 'shown'; end: Outcome }
  /** A no, and the script has read none of its words: one that knows only a yes says nothing after it. */
  | { name: 'unread'; end: Outcome }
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

const AFTER_ANSWER = { sent: 'shown', refused: 'unread', unknown: 'doubted' } as const;

/** Every way from one state to the next. */
export const paymentWays = {
  answered: (_state, end) => ({ name: AFTER_ANSWER[end.outcome], end }),

  /** The script knows of it, or goes on: from now on its page may show it. */
  heeded: (state) => (state.name === 'unread' ? { name: 'shown', end: state.end } : state),

  /** The customer had gone before the answer came, or the script's word on it couldn't be shown. */
  missed: (state) =>
    state.name === 'shown' || state.name === 'unread' ? { name: 'untold', end: state.end } : state,

  /** The script has looked at how it ended: what it then says is meant so. */
  lookedUp(state) {
    if (state.name === 'doubted') return { name: 'untold', end: state.end };
    return state.name === 'muted' ? { name: 'told' } : state;
  },

  told(state) {
    if (state.name === 'awaited') return state;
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
