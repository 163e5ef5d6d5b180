import type { IdentifierNode } from '../parser/SyntaxNode';
import type { RunBudget } from '../RunBudget';
import { scriptHost } from '../scriptHost';
import type { Interpreter } from './Interpreter';
import type { Variable } from './Variables';

/** Among very many variables a search takes as long as rounds of a loop: downloaded code may hold so many on purpose. */
const STEPS_PER_ROUND = 200;

/** A scope holds a variable or two, if any, so a chain is the quickest to make and to search. */
interface LocalVariable {
  /** The interpreter's variable of the same name: quicker to compare than the name itself. */
  readonly global: Variable;
  value: unknown;
  readonly next: LocalVariable | null;
}

/**
 * The variables of one run of a block or loop. The outermost scope has none of its own: what is assigned
 * there belongs to the interpreter.
 *
 * Scopes are passed down as parameters. One asynchronous run has several open at a time, so an interpreter
 * can't hold "the current one".
 */
export class Scope {
  private newest: LocalVariable | null = null;

  constructor(
    readonly interpreter: Interpreter,
    readonly budget: RunBudget,
    /** The interpreter's variables that the script names, looked up once a run rather than at every use. */
    readonly globals: readonly Variable[] = [],
    private readonly parent: Scope | null = null,
  ) {}

  get run(): object {
    return this.budget;
  }

  open(): Scope {
    return new Scope(this.interpreter, this.budget, this.globals, this);
  }

  /** Null for a name that was never assigned: whoever reads it as one gives its node, so that its author is told. */
  lookup(global: Variable, node?: IdentifierNode): unknown {
    const { value } = this.find(global) ?? global;
    if (value === undefined && node) scriptHost.critic?.missed(node);
    return value ?? null;
  }

  /** Assigns the nearest variable of that name; without one, this scope gets a new one. */
  assign(global: Variable, value: unknown): void {
    const local = this.find(global);
    if (local) local.value = value;
    else if (this.parent === null || global.value !== undefined) global.value = value;
    else this.newest = { global, value, next: this.newest };
  }

  /** Assigns as a script at this place would. */
  set(name: string, value: unknown): void {
    this.assign(this.interpreter.variables.named(name), value ?? null);
  }

  outlivePage(isOver: () => boolean): void {
    this.budget.isOver = isOver;
  }

  private find(global: Variable): LocalVariable | null {
    let steps = 0;
    let found: LocalVariable | null = null;
    for (let scope: Scope | null = this; scope !== null && found === null; scope = scope.parent) {
      found = scope.newest;
      while (found !== null && found.global !== global) {
        found = found.next;
        steps++;
      }
    }
    if (steps > STEPS_PER_ROUND) this.budget.countRounds(steps / STEPS_PER_ROUND);
    return found;
  }
}
