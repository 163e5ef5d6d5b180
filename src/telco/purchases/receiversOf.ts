import { homeNumberPattern } from '../../payment/receiver/homeNumbers';
import { ReceiverChoice } from '../../payment/receiver/ReceiverChoice';
import { AirtimeStore } from './airtime/AirtimeStore';
import { AIRTIME_FORMS } from './airtime/airtimeForms';
import { BundleStore } from './bundles/BundleStore';
import { BUNDLE_RANGES, type BundleRange } from './bundles/bundleRanges';
import { whyNoBundle } from './offers/findOffersFor';

/** For whom the purchases are made whose favourites have this key. */
export function receiversOf(favoritesKey: string): ReceiverChoice | undefined {
  const isMeant = ({ favKey }: { favKey: string }) => favKey === favoritesKey;
  const form = Object.values(AIRTIME_FORMS).find(isMeant);
  if (form) return new AirtimeStore(form, () => {}).receiverChoice;
  const range: BundleRange | undefined = Object.values(BUNDLE_RANGES).find(isMeant);
  if (!range) return undefined;
  if (range.isForBoxes) return new BundleStore(range, () => {}).receiverChoice as ReceiverChoice;
  return new ReceiverChoice(() => ({
    favoritesKey,
    numberPattern: homeNumberPattern(),
    takesMyself: true,
    // Several ranges have the same favourites, and other offers tomorrow.
    check: (receiver) => whyNoBundle(receiver.msisdn) ?? receiver,
  }));
}
