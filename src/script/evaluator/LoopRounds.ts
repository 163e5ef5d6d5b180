import type { RunBudget } from '../RunBudget';
import { type FlowSignal, isSignal } from './FlowSignal';

/** Takes what each round of a loop gives, and so knows whether the loop goes on and what it gives itself. */
export class LoopRounds {
  private readonly collected: unknown[] | null;
  private returned: FlowSignal | null = null;

  constructor(
    private readonly budget: RunBudget,
    collects: boolean,
  ) {
    this.collected = collects ? [] : null;
  }

  get result(): unknown {
    return this.returned ?? this.collected;
  }

  /** False when the round has ended the loop. */
  take(value: unknown): boolean {
    this.budget.countRounds();
    if (!isSignal(value)) {
      this.collected?.push(this.budget.countText(value));
      return true;
    }
    if (value.kind === 'return') this.returned = value;
    return value.kind === 'continue';
  }
}
