import type { NodeKind, NodeOf, SyntaxNode } from '../parser/SyntaxNode';
import { isTruthy } from '../values/isTruthy';
import { textOf } from '../values/textOf';
import { compileOperation } from './compileOperation';
import { isContainer, readItem, writeItem } from './containers';
import type { Evaluate } from './Evaluate';
import { BREAK, CONTINUE, isSignal, returnSignal, signalAmong } from './FlowSignal';
import { LoopRounds } from './LoopRounds';
import { advance, counterOf, isWithin, itemsOf, targetOf } from './loops';
import { nameNumber } from './nameNumber';
import { unaryOperators } from './operators';

type Compilers = { [Kind in NodeKind]: (node: NodeOf<Kind>) => Evaluate };

const compiled = new WeakMap<SyntaxNode, Evaluate>();

/** The function that computes a node's value at once. A node that fails has the value null. */
export function compileOnce(node: SyntaxNode): Evaluate {
  let evaluate = compiled.get(node);
  if (!evaluate) {
    evaluate = compile(node);
    compiled.set(node, evaluate);
  }
  return evaluate;
}

function compile(node: SyntaxNode): Evaluate {
  return (compilers[node.kind] as (node: SyntaxNode) => Evaluate)(node);
}

/** Gives null where the node's own rule fails. */
function guarded(evaluate: Evaluate): Evaluate {
  return (scope) => {
    try {
      return evaluate(scope);
    } catch (error) {
      return scope.budget.absorb(error);
    }
  };
}

const compilers: Compilers = {
  program(node) {
    const statements = compileSequence(node.statements);
    return (scope) => {
      const value = statements(scope);
      return isSignal(value) ? value.value : value;
    };
  },

  block(node) {
    const statements = compileSequence(node.statements);
    return node.assigns ? (scope) => statements(scope.open()) : statements;
  },

  identifier(node) {
    const name = nameNumber(node.name);
    return (scope) => scope.lookup(name);
  },

  literal({ value }) {
    return () => value;
  },

  assign({ target, value }) {
    return target.kind === 'identifier'
      ? compileVariableAssignment(target, value)
      : compileItemAssignment(target, value);
  },

  call(node) {
    const args = node.arguments.map(compile);
    const { name } = node.callee;
    return (scope) => {
      const values = args.map((evaluate) => evaluate(scope));
      const signal = signalAmong(values);
      if (signal) return signal;
      try {
        return scope.interpreter.natives.get(name)?.(values, scope.interpreter) ?? null;
      } catch (error) {
        return scope.budget.absorb(error);
      }
    };
  },

  unary(node) {
    const operand = compile(node.operand);
    const operate = unaryOperators.get(node.operator.kind)!;
    return guarded((scope) => operate(operand(scope)));
  },

  binary: ({ left, operator, right }) => compileOperation(operator.kind, compile(left), compile(right)),

  logical(node) {
    const left = compile(node.left);
    const right = compile(node.right);
    if (node.operator.kind === 'nullity') return (scope) => left(scope) ?? right(scope);
    return node.operator.kind === 'and'
      ? (scope) => isTruthy(left(scope)) && isTruthy(right(scope))
      : (scope) => isTruthy(left(scope)) || isTruthy(right(scope));
  },

  if(node) {
    const condition = compile(node.condition);
    const then = compile(node.then);
    const otherwise = node.otherwise ? compile(node.otherwise) : () => null;
    return (scope) => (isTruthy(condition(scope)) ? then(scope) : otherwise(scope));
  },

  index(node) {
    const target = compile(node.target);
    const index = compile(node.index);
    return (scope) => {
      const container = target(scope);
      return isContainer(container) ? readItem(container, index(scope)) : null;
    };
  },

  map(node) {
    const entries = node.entries.map(({ key, value }) => ({ key: compile(key), value: compile(value) }));
    return guarded((scope) => {
      const map = new Map(entries.map(({ key, value }) => [textOf(key(scope)), value(scope)]));
      return signalAmong(map.values()) ?? map;
    });
  },

  mapEntry: () => () => null,

  list(node) {
    const items = node.items.map(compile);
    return (scope) => {
      const values = items.map((evaluate) => evaluate(scope));
      return signalAmong(values) ?? values;
    };
  },

  while(node) {
    const condition = compile(node.condition);
    const body = compile(node.body);
    return (scope) => {
      const rounds = new LoopRounds(scope.budget, node.collects);
      while (isTruthy(condition(scope)) && rounds.take(body(scope)));
      return rounds.result;
    };
  },

  forRange(node) {
    const start = compile(node.start.value);
    const end = compile(node.end);
    const step = compile(node.step);
    const body = compile(node.body);
    const { direction } = node;
    return guarded((outer) => {
      const counter = counterOf(node);
      const scope = outer.open();
      const rounds = new LoopRounds(scope.budget, node.collects);
      const first = start(scope);
      if (isSignal(first)) return first;
      scope.assign(counter, first);
      while (isWithin(end(scope), scope.lookup(counter), direction) && rounds.take(body(scope))) {
        scope.assign(counter, advance(step(scope), scope.lookup(counter), direction));
      }
      return rounds.result;
    });
  },

  forEach(node) {
    const iterable = compile(node.iterable);
    const body = compile(node.body);
    return guarded((outer) => {
      const items = itemsOf(iterable(outer));
      const bind = targetOf(node.target);
      const scope = outer.open();
      const rounds = new LoopRounds(scope.budget, node.collects);
      for (const item of items) {
        bind(scope, item);
        if (!rounds.take(body(scope))) break;
      }
      return rounds.result;
    });
  },

  pair: () => () => null,
  break: () => () => BREAK,
  continue: () => () => CONTINUE,

  return(node) {
    const value = node.value ? compile(node.value) : () => null;
    return (scope) => returnSignal(value(scope));
  },
};

function compileSequence(nodes: readonly SyntaxNode[]): Evaluate {
  const statements = nodes.map(compile);
  if (statements.length === 1) return statements[0]!;
  return (scope) => {
    let value: unknown = null;
    for (const evaluate of statements) {
      value = evaluate(scope);
      if (isSignal(value)) return value;
    }
    return value;
  };
}

function compileVariableAssignment(target: NodeOf<'identifier'>, valueNode: SyntaxNode): Evaluate {
  const name = nameNumber(target.name);
  const evaluate = compile(valueNode);
  return (scope) => {
    const value = evaluate(scope);
    if (!isSignal(value)) scope.assign(name, value);
    return value;
  };
}

function compileItemAssignment(target: NodeOf<'index'>, valueNode: SyntaxNode): Evaluate {
  const containerOf = compile(target.target);
  const evaluate = compile(valueNode);
  const indexOf = compile(target.index);
  return guarded((scope) => {
    const container = containerOf(scope);
    const value = evaluate(scope);
    const index = indexOf(scope);
    if (isContainer(container) && !isSignal(value)) writeItem(container, index, value);
    return value;
  });
}
