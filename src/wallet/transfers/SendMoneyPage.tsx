import { signal } from '@preact/signals';
import { useEffect, useState } from 'preact/hooks';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { useLinkedOrder } from '../../payment/useLinkedOrder';
import { SegmentedTabs } from '../../widgets/choices/SegmentedTabs';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { ActionButtonRow, type ActionButtonRowProps } from '../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../widgets/useStore';
import { InterAccountTransferForm } from './between/InterAccountTransferForm';
import { MobileMoneyTransferForm } from './money/MobileMoneyTransferForm';
import styles from './SendMoneyPage.module.css';
import { type TransferSegment, TransferServices } from './TransferServices';

const SEGMENTS: readonly { key: TransferSegment; label: string }[] = [
  { key: 'MOBILE', label: 'TRANSFERT_PAGE.SEGMENT_MOBILE' },
  { key: 'INTER_ACCOUNT', label: 'TRANSFERT_PAGE.SEGMENT_INTERNE' },
];

const NO_FORM: ActionButtonRowProps = { continueDisabled: true };

/** Sends money to a phone number, or between the customer's own wallets. */
export function SendMoneyPage({ query }: PageProps) {
  const services = useStore(() => new TransferServices(container.get(ServiceStates)));
  const takeOrder = useLinkedOrder(query);
  const [footerBar] = useState(() => signal(NO_FORM));
  useEffect(() => void services.loadTransferServiceStates(), [services]);

  const showBar = (next: ActionButtonRowProps) => {
    footerBar.value = next;
  };
  const { state, alert } = services.shown.value;
  return (
    <BasicPage
      header={<PageHeader title={translate('TRANSFERT_PAGE.TITLE')} />}
      bottom={<Bar bar={footerBar} />}
    >
      <div class={styles.page}>
        {services.hasChoice.value && (
          <SegmentedTabs
            label={translate('TRANSFERT_PAGE.TITLE')}
            segments={SEGMENTS.map(({ key, label }) => ({ key, label: translate(label) }))}
            selectedKey={services.selectedSegment.value}
            onChange={(segment) => {
              services.selectedSegment.value = segment;
            }}
          />
        )}
        {state !== 'open' && !services.isLoading.value && (
          <p class={styles.closed}>{alert || translate('SERVICE_TEMPORARY_UNAVAILABLE')}</p>
        )}
        {state === 'open' && services.selectedSegment.value === 'MOBILE' && (
          <MobileMoneyTransferForm onBar={showBar} takeOrder={takeOrder} />
        )}
        {state === 'open' && services.selectedSegment.value === 'INTER_ACCOUNT' && (
          <InterAccountTransferForm onBar={showBar} />
        )}
      </div>
    </BasicPage>
  );
}

function Bar({ bar }: { bar: { value: ActionButtonRowProps } }) {
  return <ActionButtonRow {...bar.value} />;
}
