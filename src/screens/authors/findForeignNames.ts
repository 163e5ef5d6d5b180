import { isName, isPart, type NamedPart, type Program } from './findLostNames';

/**
 * Names to which something else than the script has to give a value. Left out are those that it gives one itself, if only
 * sometimes, and those that it knows may have none: it compares them with null, or says what else to take.
 */
export function findForeignNames(program: Program): NamedPart[] {
  const read: NamedPart[] = [];
  // What a page that was laid over this one hands back; there may be none.
  const settled = new Set(['_RET_']);

  function settle(...parts: unknown[]): void {
    for (const part of parts) if (isName(part)) settled.add(part.name);
  }

  function visit(part: unknown): void {
    if (Array.isArray(part)) for (const each of part) visit(each);
    if (!isPart(part)) return;
    const { kind, target, first, second, operator, left, right, callee, ...others } = part;
    if (isName(part)) read.push(part);
    settle(target, first, second);
    if (isOperator(operator, 'nullity') || isNull(right)) settle(left);
    if (isNull(left)) settle(right);
    visit([target, left, right, ...Object.values(others)]);
  }

  visit(program);
  return read.filter(({ name }) => !settled.has(name));
}

const isNull = (part: unknown) => isPart(part) && part.kind === 'literal' && part.value === null;
const isOperator = (sign: unknown, kind: string) => isPart(sign) && sign.kind === kind;
