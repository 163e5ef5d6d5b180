import { createServer, type ViteDevServer } from 'vite';
import type { Sandbox, SandboxOptions } from '../sandbox/startSandbox';

/** What the app asks of the back end, and of others whom the sandbox stands in for. */
const CALLS =
  '^/(api|platform|flags|v1|push|analytics|chat|maps|tiles|common|configs/release/prod/app.json)(/|$)';

/** Shows a changed source at once, without a build; every call goes on to the sandbox, at the next port. */
export async function serveSources(port: number, options: SandboxOptions): Promise<Sandbox> {
  const address = `http://localhost:${port}`;
  const server = await createServer({
    server: {
      port,
      strictPort: true,
      // What is wrong with a published page stands in the terminal, too: phones have no console.
      forwardConsole: { logLevels: ['log', 'warn', 'error'] },
      proxy: { [CALLS]: { target: `http://localhost:${port + 1}`, ws: true } },
    },
  });
  const { startSandbox } = await load<typeof import('../sandbox/startSandbox')>(server, 'startSandbox');
  const sandbox = await startSandbox({ ...options, port: port + 1, address, appFolder: 'public' });
  await publishSaved(server);
  await server.listen();
  return sandbox;
}

/** The pages that the sandbox publishes show as soon as their file is saved, while the sandbox itself goes on. */
async function publishSaved(server: ViteDevServer): Promise<void> {
  const loadPages = () => load<typeof import('../sandbox/miniApps/platform')>(server, 'miniApps/platform');
  const { publish } = await loadPages();
  const publishAgain = async (file: string) => {
    if (!file.includes('/sandbox/miniApps/')) return;
    const { moduleGraph } = server.environments.ssr;
    moduleGraph.onFileChange(file);
    // Whatever has named this file before it was there would go on failing.
    for (const module of moduleGraph.idToModuleMap.values()) {
      if (module.ssrError) moduleGraph.invalidateModule(module);
    }
    // Where a file can't be read, Vite has said so.
    const pages = await loadPages().catch(() => undefined);
    if (!pages) return;
    publish(pages.APPS);
    server.ws.send('published');
  };
  server.watcher.on('change', publishAgain).on('add', publishAgain);
}

/** A file of the sandbox. Loaded once more, it is new if it has changed, and so is what uses it. */
async function load<Exports>(server: ViteDevServer, name: string): Promise<Exports> {
  return (await server.ssrLoadModule(`/sandbox/${name}.ts`)) as Exports;
}
