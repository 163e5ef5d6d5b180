import { createServer } from 'vite';

/** What the app asks of the back end, and of others whom the sandbox stands in for. */
const CALLS =
  '^/(api|platform|flags|v1|push|analytics|chat|maps|tiles|common|configs/release/prod/app.json)(/|$)';

/** Shows a changed source at once, without a build; every call goes on to the sandbox. */
export async function serveSources(port: number, sandbox: string): Promise<void> {
  const server = await createServer({
    server: { port, strictPort: true, proxy: { [CALLS]: { target: sandbox, ws: true } } },
  });
  await server.listen();
}
