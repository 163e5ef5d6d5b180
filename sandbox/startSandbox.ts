import { readFileSync } from 'node:fs';
import type { HttpBindings } from '@hono/node-server';
import { Hono } from 'hono';
import { api } from './api';
import { careDesk } from './chat/careDesk';
import { mapsHost } from './maps/mapsHost';
import { shopPictures } from './marketplace/pictures/shopPictures';
import { miniAppPlatform } from './miniApps/platform';
import { DEMO_SECRETS } from './operator/appSettings';
import { pushHost } from './push/pushHost';
import { analyticsHost } from './server/analyticsHost';
import { appFiles } from './server/appFiles';
import { assetPictures } from './server/assetPictures';
import { allowOtherAddresses, closeConnections } from './server/connections';
import { demo } from './server/demo';
import { faults } from './server/faults';
import { flags } from './server/flags';
import { keepOutOfApp } from './server/keepOutOfApp';
import { listen } from './server/listen';
import { liveStreams } from './server/liveStreams';
import type { SendText } from './world/SignInCodes';
import { World } from './world/World';

export interface Sandbox {
  /** Where phones find the app. */
  url: string;
  world: World;
  close(): Promise<void>;
}

export interface SandboxOptions {
  /** 0 takes any free one. */
  port?: number;
  appFolder?: string;
  sendText?: SendText;
  /** The back end answers at another address than the app, as many operators' do. */
  isApart?: boolean;
  /** For browsers that are told to take any certificate. */
  http2?: boolean;
  /** Where phones find the app, when another web server stands before the sandbox: "https://yondo.example". */
  address?: string;
  /** An operator's own `app.json`: the sandbox then answers to the app that reads this one. */
  settings?: string;
}

/** Serves the built app together with a stand-in for the operator's back end. */
export async function startSandbox({
  port = 0,
  appFolder = 'dist',
  sendText,
  isApart,
  http2,
  address,
  settings,
}: SandboxOptions = {}): Promise<Sandbox> {
  const secrets = { ...DEMO_SECRETS, ...(settings && JSON.parse(readFileSync(settings, 'utf8'))) };
  const world = new World(sendText, secrets, address);
  const site = new Hono<{ Bindings: HttpBindings }>();
  site.use(keepOutOfApp, closeConnections(world), ...allowOtherAddresses, faults(world.faults));
  site.route('/api/demo', demo(world));
  site.route('/api', api(world));
  site.route('/platform', miniAppPlatform(world));
  site.route('/flags', flags());
  site.route('/v1/display', assetPictures());
  site.route('/', mapsHost());
  site.route('/push', pushHost(world));
  site.route('/analytics', analyticsHost(world));
  site.route('/chat', careDesk(world));
  site.route('/v1/shop', shopPictures());
  site.route('/v1/live', liveStreams());
  const apart = isApart ? await listen(site, { http2 }) : undefined;
  site.route('/', appFiles(appFolder, secrets, apart?.url ?? address));
  const app = await listen(site, { port, http2 });
  return {
    url: address ?? app.url,
    world,
    close: async () => {
      await Promise.all([app.close(), apart?.close()]);
    },
  };
}
