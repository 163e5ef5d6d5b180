import type { ReceiverChoice } from '../../payment/receiver/ReceiverChoice';
import { AirtimeStore } from './airtime/AirtimeStore';
import { AIRTIME_FORMS } from './airtime/airtimeForms';
import { BundleStore } from './bundles/BundleStore';
import { BUNDLE_RANGES } from './bundles/bundleRanges';

/** For whom the purchase is made whose favourites have this key. */
export function receiversOf(favoritesKey: string): ReceiverChoice | undefined {
  const isMeant = ({ favKey }: { favKey: string }) => favKey === favoritesKey;
  const form = Object.values(AIRTIME_FORMS).find(isMeant);
  if (form) return new AirtimeStore(form, () => {}).receiverChoice;
  const range = Object.values(BUNDLE_RANGES).find(isMeant);
  return range && (new BundleStore(range, () => {}).receiverChoice as ReceiverChoice);
}
