import { createSecureServer } from 'node:http2';
import type { AddressInfo, Socket } from 'node:net';
import { serve } from '@hono/node-server';
import { WebSocketServer } from 'ws';
import { selfSignedCertificate } from './selfSignedCertificate';

export interface Listener {
  url: string;
  /** Ends all connections as well. */
  close(): Promise<void>;
}

/** HTTP/2 comes with a certificate that nobody has signed: only a test browser takes it. */
export async function listen(
  site: Pick<Parameters<typeof serve>[0], 'fetch'>,
  { port = 0, http2 = false }: { port?: number; http2?: boolean } = {},
): Promise<Listener> {
  // Room for the two long tokens, which phones then send once for each connection.
  const settings = { headerTableSize: 16 * 1024 };
  const serverOptions = http2 ? { ...selfSignedCertificate(), settings } : {};
  const server = serve({
    fetch: site.fetch,
    port,
    websocket: { server: new WebSocketServer({ noServer: true }) },
    ...(http2 && { createServer: createSecureServer, serverOptions }),
  });
  const sockets = new Set<Socket>();
  server.on('connection', (socket: Socket) => {
    sockets.add(socket);
    socket.once('close', () => sockets.delete(socket));
  });
  await new Promise((resolve, reject) => server.once('listening', resolve).once('error', reject));
  return {
    url: `${http2 ? 'https' : 'http'}://localhost:${(server.address() as AddressInfo).port}`,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        for (const socket of sockets) socket.destroy();
      }),
  };
}
