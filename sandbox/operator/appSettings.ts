import { pushSender } from '../push/PushSender';

/** What the app is told at its start. The same names stand in the operator's own file. */
export function appSettings(
  origin: string,
  { apiKey, alphabet, linePin, batch, uid }: SharedSecrets,
): object {
  return {
    baseUrl: origin,
    apiUrl: '/api',
    versionName: 'YONDO 3.4',
    defaultLang: 'fr',
    apiKey,
    alphabet,
    testNumberPrefix: '8695',
    linePin,
    dimelo: { url: `${origin}/chat` },
    batch: { ...batch, url: `${origin}/push` },
    analytics: { url: `${origin}/analytics` },
    maps: { url: origin, tiles: `${origin}/tiles/{z}/{x}/{y}.svg`, credit: '' },
    stories: {
      film: `${origin}/v1/display/films/savanna.webm`,
      sound: `${origin}/v1/display/sounds/kalimba.wav`,
    },
    uid: {
      ...uid,
      url: `${origin}/platform`,
      alphabet: '9Bf EAJZML05b_ylKX71vmgi3FG8dcOaI4kj6xYwuo2hTzRDtCQeUsqVrpHPWSNn',
      assetUrl: `${origin}/v1`,
    },
  };
}

/** By which the mini-app platform knows this app. */
export const PLATFORM_ID = 'a4f66215331a109c4c233c14976e7e6c';
const PLATFORM_SECRET = '7be1390c52ffa846'.repeat(8);

/** By which the push service knows this app. */
const PUSH_APP_KEY = 'DEMO0PUSH0KEY';

/** Opens the maps service. The operator's configuration hands it to the app. */
export const MAPS_KEY = 'demo-maps-key-0123456789-0123456789-012';

/** What the PIN of a phone line is until its owner changes it. */
export const LINE_PIN = '8695';

/** Proves that a request comes from the app. The demo's own; it opens nothing else. */
export const APP_API_KEY = '59f1c07ae3d8462b'.repeat(16);

/** How the app hides PINs. The demo's own, too. */
export const ALPHABET = '7Qm3xZ0LrV9kTcB5+uHfW2aNeYp8Gj/XsD6oIiRqK1wEvM4tClJzPbOgUydFnShA';

/** By which the app and the servers behind it know each other. */
export const DEMO_SECRETS = {
  apiKey: APP_API_KEY,
  alphabet: ALPHABET,
  linePin: LINE_PIN,
  batch: { android: PUSH_APP_KEY, publicKey: pushSender.publicKey },
  uid: { id: PLATFORM_ID, secret: PLATFORM_SECRET },
};

export type SharedSecrets = typeof DEMO_SECRETS;
