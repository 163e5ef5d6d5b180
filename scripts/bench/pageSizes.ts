import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';

interface Chunk {
  file: string;
  src?: string;
  isDynamicEntry?: boolean;
  imports?: string[];
}

/** What opening each later page downloads after the first visit, in bytes of compressed script. */
export function pageSizes(buildFolder: string, loaded: ReadonlySet<string>): Map<string, number> {
  const chunks: Record<string, Chunk> = JSON.parse(
    readFileSync(join(buildFolder, '.vite/manifest.json'), 'utf8'),
  );

  const filesOf = (name: string, found = new Set<string>()): Set<string> => {
    const { file, imports = [] } = chunks[name]!;
    if (found.has(file)) return found;
    found.add(file);
    for (const imported of imports) filesOf(imported, found);
    return found;
  };
  const size = (file: string) => gzipSync(readFileSync(join(buildFolder, file))).length;

  // What a page fetches once it is open, such as the code of a camera, keeps nobody from seeing it.
  const pages = Object.keys(chunks).filter(
    (name) => name.endsWith('Page.tsx') && chunks[name]!.isDynamicEntry,
  );
  return new Map(
    pages.map((name) => {
      const missing = [...filesOf(name)].filter((file) => !loaded.has(file));
      return [name, missing.reduce((sum, file) => sum + size(file), 0)];
    }),
  );
}
