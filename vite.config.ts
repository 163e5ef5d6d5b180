import { availableParallelism } from 'node:os';
import { VitePWA } from 'vite-plugin-pwa';
import { defineConfig } from 'vitest/config';
import { buildNumber } from './scripts/build/buildNumber.ts';
import { FEATURES } from './scripts/build/floors.ts';
import { generatedAssets } from './scripts/build/generatedAssets.ts';
import { homeFiles } from './scripts/build/homeFiles.ts';
import { noChunkCycles } from './scripts/build/noChunkCycles.ts';
import { ownSettings } from './scripts/build/ownSettings.ts';
import { serviceWorker } from './scripts/build/serviceWorker.ts';
import { splashFirst } from './scripts/build/splashFirst.ts';
import { welcomeFirst } from './scripts/build/welcomeFirst.ts';
import { LongestFirst } from './tests/support/LongestFirst.ts';

const home = new Set<string>();

export default defineConfig({
  define: { 'import.meta.env.BUILD_NUMBER': JSON.stringify(buildNumber()) },
  plugins: [
    generatedAssets(),
    ownSettings(),
    splashFirst(),
    noChunkCycles(),
    welcomeFirst(),
    homeFiles(home),
    VitePWA({
      injectRegister: false,
      // The phone fetches them itself when the app is installed.
      includeManifestIcons: false,
      ...serviceWorker(home),
      manifest: {
        name: 'Yondo',
        short_name: 'Yondo',
        lang: 'fr',
        display: 'standalone',
        orientation: 'portrait',
        // A link to the app comes to the running one instead of starting it anew.
        launch_handler: { client_mode: 'focus-existing' },
        start_url: '/',
        background_color: '#ffffff',
        theme_color: '#ff6600',
        icons: [
          { src: '/assets/app-icon.svg', sizes: 'any', type: 'image/svg+xml' },
          { src: '/assets/icon-192.png', sizes: '192x192', type: 'image/png' },
          { src: '/assets/icon-512.png', sizes: '512x512', type: 'image/png', purpose: 'any maskable' },
        ],
      },
    }),
  ],
  // Its entry for other bundlers can't be taken apart.
  resolve: { alias: [{ find: /^leaflet$/, replacement: 'leaflet/dist/leaflet-src.esm.js' }] },
  build: {
    // Pictures of buttons that the app doesn't show.
    assetsInlineLimit: (file) => (file.includes('/leaflet/') ? false : undefined),
    target: 'es2022',
    sourcemap: false,
    // In KB. The largest are the readers of documents and films, which only those fetch who open one.
    chunkSizeWarningLimit: 1300,
    rolldownOptions: {
      output: {
        // Phones know the next release, and the one before, by this name: it stays.
        entryFileNames: 'assets/app-[hash].js',
        // Left alone, a page's code comes in thirty tiny files, and a weak network is slow for each of them. What many
        // pages share goes into one file; what only money's pages or those of one room share stays out of it.
        codeSplitting: {
          includeDependenciesRecursively: false,
          groups: [
            { name: 'app', tags: ['$initial'], priority: 1 },
            // Home needs these of what payments are made of.
            {
              name: 'money',
              test: /\/src\/(money|payment\/(notes|ends\/places)|widgets\/favorites\/(Favorite(Item|sRepository)|favoriteValue))\b/,
              minShareCount: 8,
            },
            {
              name: 'payment',
              test: /\/src\/(payment|wallet|widgets\/(contacts|favorites|receipt))\//,
              minShareCount: 8,
            },
            { name: 'common', test: (file) => !partOf(file) && COMMON.test(file), minShareCount: 18 },
            { name: (file) => partOf(file) ?? roomOf(file), debugName: 'rooms', minShareCount: 3 },
          ],
        },
      },
    },
  },
  test: {
    testTimeout: 30_000,
    // A page's code may take long to come where the machine is busy with something else.
    expect: { poll: { timeout: 20_000 } },
    maxConcurrency: 3,
    sequence: { sequencer: LongestFirst },
    projects: [
      {
        extends: true,
        // Each file has a world of its own, and what it imports is read once for many of them.
        test: { name: 'units', include: ['{src,sandbox,scripts}/**/*.test.{ts,tsx}'], pool: 'vmForks' },
      },
      {
        extends: true,
        test: {
          name: 'flows',
          include: ['tests/**/*.test.ts'],
          globalSetup: 'tests/support/prepareApp.ts',
          setupFiles: 'tests/support/eachFile.ts',
          testTimeout: 180_000,
          // As long as `openApp` lets a page take: a busy machine may be ten times slower than a quiet one.
          expect: { poll: { timeout: 40_000 } },
          // Each test has a phone and a sandbox of its own, so files needn't be kept apart.
          isolate: false,
          maxWorkers: availableParallelism(),
          // After the others: browsers and tests that fill all processors would make each other late.
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});

const COMMON =
  /\/src\/((core|platform|backend|widgets|session|catalogue)\/|script\/(dates|ScriptError))|\/date-fns\//;

/** Much code, and parts of a few pages only. */
const PARTS = {
  balances: /\/telco\/consumption\/balances\//,
  camera:
    /\/(widgets\/(camera|permissions)\/|platform\/(openCamera|requestCameraPermission|shrinkPicture)|.*PickedFileTile)/,
  codes: /\/widgets\/codes\//,
  dates: /\/widgets\/dates\/(show)?DatePicker/,
  forms: /\/screens\/(answers|forms)\//,
  pin: /\/(session\/(pin|biometry)\/|core\/SecureStore|platform\/ownerLock)/,
  payers: /\/catalogue\/(services\/(hubs|withOwners)|states\/allowedWalletsFor)/,
  closed: /\/catalogue\/(services\/(furtherPages|servicesAt)|states\/closedAt|openService)/,
  services: /\/catalogue\/services\/builtInServices/,
  sponsoring: /\/engagement\/sponsoring\//,
  video: /\/widgets\/video\//,
};

function partOf(file: string): string | undefined {
  return Object.entries(PARTS).find(([, files]) => files.test(file))?.[0];
}

function roomOf(file: string): string | null {
  return [...FEATURES, 'screens'].find((room) => file.includes(`/src/${room}/`)) ?? null;
}
