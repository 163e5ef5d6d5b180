import { signal } from '@preact/signals';
import type { Answer } from './Answer';

/** A long form, cut into steps that each fit a phone. What was entered stays, whichever of them is shown. */
export class Steps {
  /** From 0 on. */
  readonly current = signal(0);

  constructor(private readonly answersOf: readonly (() => readonly Answer[])[]) {}

  get count(): number {
    return this.answersOf.length;
  }

  get isLast(): boolean {
    return this.current.value === this.count - 1;
  }

  get hasStepBack(): boolean {
    return this.current.value > 0;
  }

  show(step: number): void {
    this.current.value = step;
  }

  /** False on the first step. */
  goBack(): boolean {
    const step = this.current.peek();
    if (step > 0) this.show(step - 1);
    return step > 0;
  }

  /** Marks what is missing or wrong. */
  isComplete(step = this.current.peek()): boolean {
    return this.answersOf[step]!()
      .map((answer) => answer.check())
      .every(Boolean);
  }
}
