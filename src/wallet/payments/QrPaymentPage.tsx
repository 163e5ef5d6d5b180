/*
 * Puts three segments behind tabs on one page: the shop payment form, the customer's own card and
 * saved codes. Only the chosen segment is drawn, and it sets the buttons at the bottom by calling
 * showBar, which writes to a signal that Bar reads. The shop store belongs to the page and not to
 * its form, so it outlives a change of tab. A linked order is handed to that store after the first
 * render.
 */
import { signal } from '@preact/signals';
import { useEffect, useState } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { leavePage } from '../../core/navigation/navigation';
import type { PageProps, PageSpec } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { useLinkedOrder } from '../../payment/useLinkedOrder';
import { SegmentedTabs } from '../../widgets/choices/SegmentedTabs';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { ActionButtonRow, type ActionButtonRowProps } from '../../widgets/sheets/ActionButtonRow';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { useEntry } from '../../widgets/stack/EntryContext';
import { PageView } from '../../widgets/stack/PageView';
import { useStore } from '../../widgets/useStore';
import styles from './QrPaymentPage.module.css';
import { ShopPaymentForm } from './shops/ShopPaymentForm';
import { ShopPaymentStore } from './shops/ShopPaymentStore';

/**
 * The keys are also the values of the route's segment parameter, and the labels are translation
 * keys. The const assertion keeps the keys as literals, from which the Segment type is derived.
 */
const SEGMENTS = [
  { key: 'QRCODE', label: 'QR_PAGE.SEGMENT_QR_CODE' },
  { key: 'QRCARD', label: 'QR_PAGE.SEGMENT_QR_CARD' },
  { key: 'OTHERS', label: 'QR_PAGE.SEGMENT_QR_OTHERS' },
] as const;

/** Most come to pay: what draws codes is fetched by those who want to show one. */
const myCard: PageSpec = { load: () => import('./qrCard/MyCardSegment').then((it) => it.MyCardSegment) };
const savedCodes: PageSpec = {
  load: () => import('./savedCodes/SavedCodesSegment').then((it) => it.SavedCodesSegment),
};

/**
 * A new entry in the table widens this type by itself, but the page also needs a branch that draws
 * it.
 */
type Segment = (typeof SEGMENTS)[number]['key'];

/** All that is done with codes: paying a shop, showing one's own, and keeping others at hand. */
export function QrPaymentPage({ params, query }: PageProps) {
  const { handle } = useEntry();
  const takeOrder = useLinkedOrder(query);
  // The route decides only the first segment; later choices change this state and leave the route
  // alone.
  const [segment, setSegment] = useState(() => segmentOf(params.segment));
  // Starts disabled, so nobody can continue before a segment has supplied its own buttons.
  const [footerBar] = useState(() => signal<ActionButtonRowProps>({ continueDisabled: true }));
  // What was entered survives a look at another segment.
  const shop = useStore(() => {
    const store = new ShopPaymentStore(container, () => leavePage(handle));
    // Only the exact text "true" starts with scanning; an absent parameter doesn't.
    store.form.payee.isScanning.value = query.autoscan === 'true';
    return store;
  });
  useEffect(() => {
    trackScreen('merchantPayment', 'MerchantPaymentPage');
    shop.start(takeOrder());
  }, [shop]);

  const showBar = (next: ActionButtonRowProps) => {
    footerBar.value = next;
  };
  const late = { pageProps: { onBar: showBar }, meanwhile: <SkeletonBox width="100%" height={168} /> };
  return (
    <BasicPage header={<PageHeader title={translate('QR_PAGE.TITLE')} />} bottom={<Bar bar={footerBar} />}>
      <div class={styles.page}>
        <SegmentedTabs
          label={translate('QR_PAGE.TITLE')}
          segments={SEGMENTS.map(({ key, label }) => ({ key, label: translate(label) }))}
          selectedKey={segment}
          onChange={setSegment}
        />
        {segment === 'QRCODE' && <ShopPaymentForm store={shop} onBar={showBar} />}
        {segment === 'QRCARD' && <PageView spec={myCard} {...late} />}
        {segment === 'OTHERS' && <PageView spec={savedCodes} {...late} />}
      </div>
    </BasicPage>
  );
}

/** Whatever has no segment of its own counts as another code. */
function segmentOf(name = 'QRCODE'): Segment {
  // No name gives QRCODE through the default, "QRCARD" gives itself, and an unknown name such as
  // "SHOP" gives OTHERS.
  return SEGMENTS.find(({ key }) => key === name)?.key ?? 'OTHERS';
}

/**
 * A component of its own, so that reading the signal here redraws the buttons alone and not the
 * whole page.
 */
function Bar({ bar }: { bar: { value: ActionButtonRowProps } }) {
  return <ActionButtonRow {...bar.value} />;
}
