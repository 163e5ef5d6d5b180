import { joinQuery, queryText } from '../../core/navigation/address';
import type { IntentAnswer, IntentSlot } from './IntentAnswer';

/** Where the pages lie that do what somebody asks for. */
const PAGES: Readonly<Record<string, string>> = {
  sendmoney: '/zmy/transfert/from-wallet/',
  buyairtime: '/telco/buy-voice-data/buy-voice',
  buydata: '/telco/buy-voice-data/buy-data',
  dimelo: '/help/dimelo',
  merchantpayment: '/zmy/qrcode-payment/',
};

/** The page for a request, with its form filled in. Nothing for requests that are not about a page. */
export function intentAddress({ name, slots }: IntentAnswer): string | undefined {
  if (!Object.hasOwn(PAGES, name)) return undefined;
  const details = Object.entries(slots).flatMap(([key, slot]) => detailsOf(key, slot));
  // It tells the page who has filled it in.
  return joinQuery(PAGES[name]!, queryText({ ...Object.fromEntries(details), _bot: true }));
}

function detailsOf(
  key: string,
  { value, unit, valueText, type }: IntentSlot,
): [name: string, value: unknown][] {
  return [
    [key, value],
    [`${key}.unit`, unit || undefined],
    [`${key}.text`, valueText || undefined],
    [`${key}.type`, type || undefined],
  ];
}
