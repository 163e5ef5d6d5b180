import { signal } from '@preact/signals';
import { useEffect, useState } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { splitAddress } from '../../core/navigation/address';
import { Navigator } from '../../core/navigation/Navigator';
import { leavePage } from '../../core/navigation/navigation';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { SegmentedTabs } from '../../widgets/choices/SegmentedTabs';
import { AppScold } from '../../widgets/frames/AppScold';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { ActionButtonRow, type ActionButtonRowProps, OneButton } from '../../widgets/sheets/ActionButtonRow';
import { useEntry } from '../../widgets/stack/EntryContext';
import { useStore } from '../../widgets/useStore';
import styles from './QrPaymentPage.module.css';
import { MyCardSegment } from './qrCard/MyCardSegment';
import { SavedCodesSegment } from './savedCodes/SavedCodesSegment';
import { ShopPaymentForm } from './shops/ShopPaymentForm';
import { ShopPaymentStore } from './shops/ShopPaymentStore';

const SEGMENTS = [
  { key: 'QRCODE', label: 'QR_PAGE.SEGMENT_QR_CODE' },
  { key: 'QRCARD', label: 'QR_PAGE.SEGMENT_QR_CARD' },
  { key: 'OTHERS', label: 'QR_PAGE.SEGMENT_QR_OTHERS' },
] as const;

type Segment = (typeof SEGMENTS)[number]['key'];

const ONLY_BACK: ActionButtonRowProps = { buttons: OneButton.CANCEL };

/** All that is done with codes: paying a shop, showing one's own, and keeping others at hand. */
export function QrPaymentPage({ params, query }: PageProps) {
  const { handle, address } = useEntry();
  const [segment, setSegment] = useState(() => segmentOf(params.segment));
  const [bar] = useState(() => signal(ONLY_BACK));
  const shop = useStore(() => new ShopPaymentStore(container, query, () => leavePage(handle)));
  useEffect(() => {
    trackScreen('merchantPayment', 'MerchantPaymentPage');
    // A reload must not begin the payment of a link once more.
    container.get(Navigator).rewriteAddress(splitAddress(address).path);
    shop.start();
  }, [shop]);

  const select = (key: Segment) => {
    bar.value = ONLY_BACK;
    setSegment(key);
  };
  return (
    <AppScold header={<PageHeader title={translate('QR_PAGE.TITLE')} />} bottom={<Bar bar={bar} />}>
      <div class={styles.page}>
        <SegmentedTabs
          label={translate('QR_PAGE.TITLE')}
          segments={SEGMENTS.map(({ key, label }) => ({ key, label: translate(label) }))}
          selectedKey={segment}
          onChange={select}
        />
        {segment === 'QRCODE' ? (
          <ShopPaymentForm
            store={shop}
            onBar={(next) => {
              bar.value = next;
            }}
          />
        ) : segment === 'QRCARD' ? (
          <MyCardSegment />
        ) : (
          <SavedCodesSegment />
        )}
      </div>
    </AppScold>
  );
}

/** Whatever has no segment of its own counts as another code. */
function segmentOf(name = 'QRCODE'): Segment {
  return SEGMENTS.find(({ key }) => key === name)?.key ?? 'OTHERS';
}

function Bar({ bar }: { bar: { value: ActionButtonRowProps } }) {
  return <ActionButtonRow {...bar.value} />;
}
