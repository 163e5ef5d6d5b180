/*
 * Turns syntax nodes into functions that compute their value at once from a scope. Compiling walks
 * the tree a single time, gives each variable name a place in one shared table, and leaves
 * closures that later read the scope's globals at those places, so a repeated run walks no tree.
 * Break, continue and return travel upwards as ordinary values: sequences, lists and calls pass
 * them on, loops and the program take them in. Errors go to the run's budget, which turns them
 * into null unless they have to stop the run.
 */
import type { NodeKind, NodeOf, SyntaxNode } from '../parser/SyntaxNode';
import { scriptHost } from '../scriptHost';
import { isTruthy } from '../values/isTruthy';
import { textOf } from '../values/textOf';
import { compileOperation } from './compileOperation';
import { isContainer, readItem, writeItem } from './containers';
import type { Evaluate } from './Evaluate';
import { BREAK, CONTINUE, isSignal, returnSignal, signalAmong } from './FlowSignal';
import { LoopRounds } from './LoopRounds';
import { advance, counterOf, isWithin, itemsOf, targetOf } from './loops';
import { unaryOperators } from './operators';

/** Where a script's scopes have the interpreter's variables, by their names. */
type Places = Map<string, number>;
/**
 * Mapped over all node kinds, so a kind without a compiler is a type error.
 */
type Compilers = { [Kind in NodeKind]: (node: NodeOf<Kind>, places: Places) => Evaluate };

interface CompiledNode {
  /** Of the variables that its scope has to hold, in this order. */
  readonly names: readonly string[];
  /**
   * Expects a scope whose globals follow the order of the names above; any other order would read
   * and assign the wrong variables.
   */
  readonly evaluate: Evaluate;
}

/**
 * Held weakly, so the compiled functions can go once nobody holds the syntax tree.
 */
const compiledNodes = new WeakMap<SyntaxNode, CompiledNode>();

/** The function that computes a node's value at once. A node that fails has the value null. */
export function compileOnce(node: SyntaxNode): CompiledNode {
  let compiled = compiledNodes.get(node);
  if (!compiled) {
    const places: Places = new Map();
    const evaluate = compile(node, places);
    // Read after compiling, which fills the table. A Map keeps its order of insertion, so the
    // index of a name is its place: "a = b + a" gives a place 0 and b place 1.
    compiled = { names: [...places.keys()], evaluate };
    compiledNodes.set(node, compiled);
  }
  return compiled;
}

function compile(node: SyntaxNode, places: Places): Evaluate {
  // TypeScript can't tell that the entry found by a node's kind takes just that node, hence the
  // cast.
  return (compilers[node.kind] as (node: SyntaxNode, places: Places) => Evaluate)(node, places);
}

function placeOf(name: string, places: Places): number {
  // The size before insertion is the next free place. Setting a known name again changes neither
  // its place nor its order.
  const place = places.get(name) ?? places.size;
  places.set(name, place);
  return place;
}

/** Gives null where the node's own rule fails. */
function guarded(node: SyntaxNode, evaluate: Evaluate): Evaluate {
  return (scope) => {
    try {
      return evaluate(scope);
    } catch (error) {
      return scope.budget.absorb(error, node);
    }
  };
}

const compilers: Compilers = {
  program(node, places) {
    const statements = compileSequence(node.statements, places);
    return (scope) => {
      const value = statements(scope);
      // A return ends here: "1; return 2; 3" gives 2.
      return isSignal(value) ? value.value : value;
    };
  },

  block(node, places) {
    const statements = compileSequence(node.statements, places);
    // A block that assigns nothing needs no scope, so none is made at each run.
    return node.assigns ? (scope) => statements(scope.open()) : statements;
  },

  identifier(node, places) {
    const place = placeOf(node.name, places);
    return (scope) => {
      const value = scope.lookup(scope.globals[place]!, node);
      return value instanceof Promise ? notYet(node) : value;
    };
  },

  literal({ value }) {
    return () => value;
  },

  assign({ target, value }, places) {
    return target.kind === 'identifier'
      ? compileVariableAssignment(target, value, places)
      : compileItemAssignment(target, value, places);
  },

  call(node, places) {
    const call = compileCall(node, places);
    return (scope) => {
      // Without this check a promise would pass for a value, and a condition would take it for
      // true.
      const value = call(scope);
      return value instanceof Promise ? notYet(node) : value;
    };
  },

  unary(node, places) {
    const operand = compile(node.operand, places);
    const operate = unaryOperators.get(node.operator.kind)!;
    return guarded(node, (scope) => operate(operand(scope)));
  },

  binary: ({ left, operator, right }, places) =>
    compileOperation(operator, compile(left, places), compile(right, places)),

  logical(node, places) {
    const left = compile(node.left, places);
    const right = compile(node.right, places);
    // Gives the operand itself, while the two below give a truth value: "0 ?? 5" is 0, but "1 &&
    // 0" is false. So a break to the right of ?? still ends a loop, and one to the right of &&
    // only counts as true.
    if (node.operator.kind === 'nullity') return (scope) => left(scope) ?? right(scope);
    return node.operator.kind === 'and'
      ? (scope) => isTruthy(left(scope)) && isTruthy(right(scope))
      : (scope) => isTruthy(left(scope)) || isTruthy(right(scope));
  },

  if(node, places) {
    const condition = compile(node.condition, places);
    const then = compile(node.then, places);
    const otherwise = node.otherwise ? compile(node.otherwise, places) : () => null;
    return (scope) => (isTruthy(condition(scope)) ? then(scope) : otherwise(scope));
  },

  index(node, places) {
    const target = compile(node.target, places);
    const index = compile(node.index, places);
    return (scope) => {
      const container = target(scope);
      // The index isn't even computed when there is nothing to index.
      return isContainer(container) ? readItem(container, index(scope)) : null;
    };
  },

  map(node, places) {
    const entries = node.entries.map(({ key, value }) => ({
      key: compile(key, places),
      value: compile(value, places),
    }));
    return guarded(node, (scope) => {
      // A later entry replaces an earlier one of the same key: {a: 1, a: 2} holds 2.
      const map = new Map(entries.map(({ key, value }) => [textOf(key(scope)), value(scope)]));
      return signalAmong(map.values()) ?? map;
    });
  },

  mapEntry: () => () => null,

  list(node, places) {
    const items = node.items.map((item) => compile(item, places));
    return (scope) => {
      const values = items.map((evaluate) => evaluate(scope));
      scope.budget.countRounds(values.length);
      // All items have run by now; a signal among them takes the place of the whole list, so a
      // return within an item still leaves the script.
      return signalAmong(values) ?? values;
    };
  },

  while(node, places) {
    const condition = compile(node.condition, places);
    const body = compile(node.body, places);
    return (scope) => {
      const rounds = new LoopRounds(scope.budget, node.collects);
      // The body runs as the argument of take, which counts the round and answers false after a
      // break or return.
      while (isTruthy(condition(scope)) && rounds.take(body(scope)));
      return rounds.result;
    };
  },

  forRange(node, places) {
    const start = compile(node.start.value, places);
    const end = compile(node.end, places);
    const step = compile(node.step, places);
    const body = compile(node.body, places);
    const { direction } = node;
    return guarded(node, (outer) => {
      // Holds the counter for all rounds. If the name already has a value further out, that
      // variable counts instead: after "i = 10; for i = 1 till 3 { }" i is 4, the first value
      // beyond the end.
      const scope = outer.open();
      const counter = counterOf(node, scope);
      const rounds = new LoopRounds(scope.budget, node.collects);
      const first = start(scope);
      if (isSignal(first)) return first;
      scope.assign(counter, first);
      // End and step are computed anew in each round, and the counter is read back from the scope,
      // so what the body assigns to it counts.
      while (isWithin(end(scope), scope.lookup(counter), direction) && rounds.take(body(scope))) {
        scope.assign(counter, advance(step(scope), scope.lookup(counter), direction));
      }
      return rounds.result;
    });
  },

  forEach(node, places) {
    const iterable = compile(node.iterable, places);
    const body = compile(node.body, places);
    return guarded(node, (outer) => {
      // Computed before the loop's own scope opens, so it sees the variables outside.
      const items = itemsOf(iterable(outer));
      const scope = outer.open();
      const bind = targetOf(node.target, scope);
      const rounds = new LoopRounds(scope.budget, node.collects);
      for (const item of items) {
        bind(item);
        if (!rounds.take(body(scope))) break;
      }
      return rounds.result;
    });
  },

  pair: () => () => null,
  break: () => () => BREAK,
  continue: () => () => CONTINUE,

  return(node, places) {
    const value = node.value ? compile(node.value, places) : () => null;
    return (scope) => returnSignal(value(scope));
  },
};

/** Nobody waits here: what a native gives later must not end up in a text, a list or the page's state. */
function notYet(part: NodeOf<'call' | 'identifier'>): null {
  scriptHost.critic?.notAwaited(part);
  return null;
}

/** What takes its time gives a promise. */
function compileCall(node: NodeOf<'call'>, places: Places): Evaluate {
  const args = node.arguments.map((argument) => compile(argument, places));
  const { name } = node.callee;
  return (scope) => {
    const values = args.map((evaluate) => evaluate(scope));
    const signal = signalAmong(values);
    if (signal) return signal;
    // Looked up at each call, not when compiling: the compiled node serves several interpreters,
    // and natives come and go.
    const native = scope.interpreter.natives.get(name);
    if (!native) {
      scriptHost.critic?.failed(node);
      return null;
    }
    try {
      // The catch below sees only what the native throws at once; a promise that is rejected later
      // passes through.
      return scope.budget.call(native, values, scope) ?? null;
    } catch (error) {
      return scope.budget.absorb(error, node);
    }
  };
}

function compileSequence(nodes: readonly SyntaxNode[], places: Places): Evaluate {
  const statements = nodes.map((node) => compile(node, places));
  // A lone statement needs no loop around it, and goes without the count below.
  if (statements.length === 1) return statements[0]!;
  return (scope) => {
    scope.budget.countStatements(statements.length);
    let value: unknown = null;
    for (const evaluate of statements) {
      value = evaluate(scope);
      if (isSignal(value)) return value;
    }
    return value;
  };
}

function compileVariableAssignment(
  target: NodeOf<'identifier'>,
  valueNode: SyntaxNode,
  places: Places,
): Evaluate {
  const place = placeOf(target.name, places);
  // Scripts that wait, such as those of taps, may read it later.
  const evaluate = valueNode.kind === 'call' ? compileCall(valueNode, places) : compile(valueNode, places);
  return (scope) => {
    const value = evaluate(scope);
    // A signal is passed on and not stored: after "y = break" y keeps its old value.
    if (!isSignal(value)) scope.assign(scope.globals[place]!, value);
    return value instanceof Promise ? null : value;
  };
}

function compileItemAssignment(target: NodeOf<'index'>, valueNode: SyntaxNode, places: Places): Evaluate {
  const containerOf = compile(target.target, places);
  const evaluate = compile(valueNode, places);
  const indexOf = compile(target.index, places);
  // The value is computed before the index, which matters when both have effects. A position
  // outside the list throws, and the assignment then gives null.
  return guarded(target, (scope) => {
    const container = containerOf(scope);
    const value = evaluate(scope);
    const index = indexOf(scope);
    // On anything but a list or map the write is skipped, yet the value is still the result: after
    // "x = 5; x[0] = 1" x is 5.
    if (isContainer(container) && !isSignal(value)) writeItem(container, index, value);
    return value;
  });
}
