import { openRoute } from '../../core/navigation/navigation';

const ROUTES: Readonly<Record<string, (query: string) => string>> = {
  sendmoney: (query) => `/zmy/transfert/from-wallet/?${query}`,
  buyairtime: (query) => `/telco/buy-voice-data/buy-voice?${query}`,
  buydata: (query) => `/telco/buy-voice-data/buy-data?${query}`,
  dimelo: (query) => `/help/dimelo?${query}`,
  merchantpayment: (query) => `/zmy/qrcode-payment/?${query}&`,
};

/** Opens what the customer has asked for aloud; other intents are not about a page. */
export async function openVoiceIntent(
  intent: string,
  entities: Readonly<Record<string, unknown>>,
  query: string,
): Promise<void> {
  const route = Object.hasOwn(ROUTES, intent) ? ROUTES[intent] : undefined;
  if (route) await openRoute(route(query), { arguments: entities });
}
