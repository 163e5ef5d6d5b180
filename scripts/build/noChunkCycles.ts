import type { Plugin, Rolldown } from 'vite';

/**
 * Files that import each other run in an order that nobody chose: a class may be made before the one that it extends,
 * and the app stops at its start. `codeSplitting` can bring that about by putting two floors into one file.
 */
export function noChunkCycles(): Plugin {
  return {
    name: 'no-chunk-cycles',
    generateBundle(_options, bundle) {
      const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
      const cycle = findCycle(new Map(chunks.map(({ fileName, imports }) => [fileName, imports])));
      if (cycle) this.error(`These files import each other: ${cycle.join(' → ')}`);
    },
  };
}

type Imports = ReadonlyMap<string, Rolldown.OutputChunk['imports']>;

function findCycle(imports: Imports): readonly string[] | undefined {
  const isFree = new Set<string>();
  const walk = (file: string, way: readonly string[]): readonly string[] | undefined => {
    if (isFree.has(file)) return undefined;
    if (way.includes(file)) return [...way.slice(way.indexOf(file)), file];
    for (const next of imports.get(file) ?? []) {
      const cycle = walk(next, [...way, file]);
      if (cycle) return cycle;
    }
    isFree.add(file);
    return undefined;
  };
  for (const file of imports.keys()) {
    const cycle = walk(file, []);
    if (cycle) return cycle;
  }
  return undefined;
}
