import type { AddressInfo } from 'node:net';
import { type HttpBindings, serve } from '@hono/node-server';
import { Hono } from 'hono';
import { api } from './api';
import { appFiles } from './appFiles';
import { assetPictures } from './assetPictures';
import { faults } from './faults';
import { flags } from './flags';
import { mapsHost } from './maps/mapsHost';
import { shopPictures } from './marketplace/pictures/shopPictures';
import { miniAppPlatform } from './miniApps/platform';
import { World } from './World';

export interface Sandbox {
  url: string;
  world: World;
  close(): Promise<void>;
}

export interface SandboxOptions {
  /** 0 takes any free one. */
  port?: number;
  appFolder?: string;
  sendText?: ConstructorParameters<typeof World>[0];
}

/** Serves the built app together with a stand-in for the operator's back end. */
export async function startSandbox({
  port = 0,
  appFolder = 'dist',
  sendText,
}: SandboxOptions = {}): Promise<Sandbox> {
  const world = new World(sendText);
  const site = new Hono<{ Bindings: HttpBindings }>();
  site.use(faults(world.faults));
  site.route('/api', api(world));
  site.route('/platform', miniAppPlatform(world));
  site.route('/flags', flags());
  site.route('/v1/display', assetPictures());
  site.route('/', mapsHost());
  site.route('/v1/shop', shopPictures());
  site.route('/', appFiles(appFolder));
  const server = serve({ fetch: site.fetch, port });
  await new Promise((resolve, reject) => server.once('listening', resolve).once('error', reject));
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    world,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        if ('closeAllConnections' in server) server.closeAllConnections();
      }),
  };
}
