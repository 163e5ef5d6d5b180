import type { Plugin, Rolldown } from 'vite';

/** Home, and what it asks for before it is drawn. */
const HOME = /\/src\/(home\/HomePage\.tsx|app\/routes\/rootModule\.ts)$/;

/** Puts the names of all files without which home can't be drawn into `names`. */
export function homeFiles(names: Set<string>): Plugin {
  return {
    name: 'yondo:home-files',
    apply: 'build',
    generateBundle(_options, bundle) {
      const addWithImports = (chunk: Rolldown.OutputChunk) => {
        if (names.has(chunk.fileName)) return;
        for (const file of [chunk.fileName, ...(chunk.viteMetadata?.importedCss ?? [])]) names.add(file);
        for (const file of chunk.imports) addWithImports(bundle[file] as Rolldown.OutputChunk);
      };
      for (const file of Object.values(bundle))
        if (file.type === 'chunk' && HOME.test(file.facadeModuleId ?? '')) addWithImports(file);
    },
  };
}
