import type { ScriptCritic } from '../../script';

export type Program = Parameters<ScriptCritic['read']>[1];

interface Part {
  readonly kind: string;
  readonly line: number;
  readonly column: number;
  readonly [member: string]: unknown;
}

export interface NamedPart extends Part {
  readonly name: string;
}

/** Names that a script reads where the block or loop that has made them is over: they are null there. */
export function findLostNames(program: Program): NamedPart[] {
  const over = new Set<string>();
  const lost: NamedPart[] = [];

  function visit(part: unknown, known: Set<string>): void {
    if (Array.isArray(part)) for (const each of part) visit(each, known);
    if (!isPart(part)) return;
    if (isName(part)) {
      if (!known.has(part.name) && over.has(part.name)) lost.push(part);
    } else if (part.kind === 'assign' && isName(part.target)) {
      visit(part.value, known);
      known.add(part.target.name);
    } else if (part.kind === 'call') {
      visit(part.arguments, known);
    } else if (part.kind === 'forEach') {
      visit(part.iterable, known);
      within(known, (names) => {
        const { target } = part;
        for (const each of isPart(target) ? [target, target.first, target.second] : [])
          if (isName(each)) names.add(each.name);
        visit(part.body, names);
      });
    } else if (part.kind === 'forRange' || part.kind === 'block') {
      within(known, (names) => visit(Object.values(part), names));
    } else {
      visit(Object.values(part), known);
    }
  }

  function within(known: Set<string>, run: (names: Set<string>) => void): void {
    const names = new Set(known);
    run(names);
    for (const name of names) if (!known.has(name)) over.add(name);
  }

  visit(program, new Set());
  return lost;
}

export const isPart = (part: unknown): part is Part =>
  typeof part === 'object' && part !== null && 'kind' in part;
export const isName = (part: unknown): part is NamedPart => isPart(part) && part.kind === 'identifier';
