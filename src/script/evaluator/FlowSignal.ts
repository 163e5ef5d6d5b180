/**
 * What "break", "continue" and "return" evaluate to. Each expression and statement hands it upward until a
 * loop or the program takes it; scripts never hold one as a value.
 */
export class FlowSignal {
  constructor(
    readonly kind: 'break' | 'continue' | 'return',
    readonly value: unknown = null,
  ) {}
}

export const BREAK = new FlowSignal('break');
export const CONTINUE = new FlowSignal('continue');

/** Asked of every value; the check of its type settles most cases much sooner than "instanceof". */
export function isSignal(value: unknown): value is FlowSignal {
  return typeof value === 'object' && value instanceof FlowSignal;
}

export function returnSignal(value: unknown): FlowSignal {
  return isSignal(value) ? value : new FlowSignal('return', value);
}

export function signalAmong(values: Iterable<unknown>): FlowSignal | null {
  for (const value of values) if (isSignal(value)) return value;
  return null;
}
