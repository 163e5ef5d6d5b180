import { askPin } from '../../../session/askPin';
import { readRememberedPin } from '../../../session/rememberedPin';

/** The remembered PIN, else the one that the customer types now; null when that is cancelled. */
export async function knownPin(): Promise<string | null> {
  return readRememberedPin() ?? ((await askPin()) || null);
}
