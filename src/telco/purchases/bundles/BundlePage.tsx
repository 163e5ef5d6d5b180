import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { isInSight, leavePage } from '../../../core/navigation/navigation';
import type { PageProps } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { ReceiverPage } from '../../../payment/receiver/ReceiverPage';
import { useLinkedOrder } from '../../../payment/useLinkedOrder';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { useStore } from '../../../widgets/useStore';
import { BundleStore } from './BundleStore';
import { BUNDLE_RANGES, type BundleRange, type BundleRangeName } from './bundleRanges';
import { OfferList } from './OfferList';

interface BundlePageProps extends Pick<PageProps, 'query'> {
  range: BundleRangeName;
  /** What is different here, such as other tags for a page of the operator's. */
  settings?: Partial<BundleRange>;
}

/** Sells the bundles of one range, for the customer's own line or for somebody else's. */
export function BundlePage({ range: name, settings, query }: BundlePageProps) {
  const { handle } = useEntry();
  const store = useStore(
    () => new BundleStore({ ...BUNDLE_RANGES[name], ...settings }, () => leavePage(handle)),
  );
  const { range, receiverChoice } = store;
  const takeLink = useLinkedOrder(query);
  useEffect(() => {
    if (range.screen) trackScreen(...range.screen);
    void store.start(takeLink(), () => isInSight(handle));
  }, [store]);
  return (
    <ReceiverPage
      title={translate(range.title)}
      choice={receiverChoice}
      continueDisabled={!receiverChoice.receiver.value?.offers.picked.value}
      onContinue={() => store.submit()}
    >
      {({ offers }) => <OfferList offers={offers} range={range} />}
    </ReceiverPage>
  );
}
