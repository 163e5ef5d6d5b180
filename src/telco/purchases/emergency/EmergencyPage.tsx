import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { SegmentedTabs } from '../../../widgets/choices/SegmentedTabs';
import { showTermsSheet } from '../../../widgets/dialogs/showTermsSheet';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { NoticeLine } from '../../../widgets/sections/NoticeLine';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { TextButton } from '../../../widgets/sheets/TextButton';
import { useStore } from '../../../widgets/useStore';
import { PickCards } from '../offers/PickCards';
import { BolanuStore } from './BolanuStore';
import styles from './EmergencyPage.module.css';
import type { LoanKind } from './Loan';
import { LoanFacts } from './LoanFacts';

const KINDS: readonly { key: LoanKind; label: string }[] = [
  { key: 'VOICE', label: 'EMERGENCY.SEGMENT_CREDIT' },
  { key: 'DATA', label: 'EMERGENCY.SEGMENT_DATA' },
];
const HEADINGS: Readonly<Record<LoanKind, string>> = {
  VOICE: 'EMERGENCY.CHOISE_CALL_PACKAGES',
  DATA: 'EMERGENCY.CHOISE_DATA_PACKAGES',
};

/** Lends airtime and data to customers who have run out of them. */
export function EmergencyPage() {
  const store = useStore(() => new BolanuStore(container.get(ApiClient)));
  const { kind, picked } = store;
  useEffect(() => {
    trackScreen('bolanu', 'BolanuPage');
    store.setKind('VOICE');
  }, [store]);
  return (
    <BasicPage
      header={<PageHeader title={translate('EMERGENCY.TITLE')} />}
      bottom={<ActionButtonRow continueDisabled={!picked.value} onContinue={() => store.borrow()} />}
    >
      <div class={styles.page}>
        <SegmentedTabs
          label={translate('EMERGENCY.TITLE')}
          segments={KINDS.map(({ key, label }) => ({ key, label: translate(label) }))}
          selectedKey={kind.value}
          onChange={(key) => store.setKind(key)}
        />
        <Loans store={store} />
        <TextButton
          label={translate('EMERGENCY.TERMS_CONDITION_CAREFULLY')}
          onTap={() => showTermsSheet('EMERGENCY.CONDITIONS_TITLE', store.termsKey)}
        />
      </div>
    </BasicPage>
  );
}

function Loans({ store }: { store: BolanuStore }) {
  const { kind, loans, picked, refusal } = store;
  if (refusal) {
    return (
      <div class={styles.refusal}>
        <NoticeLine text={refusal} />
      </div>
    );
  }
  const heading = translate(HEADINGS[kind.value]);
  return (
    <section class={styles.page}>
      <h2>{heading}</h2>
      <LoadedList
        key={kind.value}
        list={loans}
        emptyText={translate('EMERGENCY.REFUSED')}
        emptyIcon="bolanu"
        places={5}
      >
        {(all) => (
          <PickCards
            label={heading}
            items={all}
            keyOf={({ node }) => node.id}
            pickedKey={picked.value?.node.id}
            onPick={(loan) => {
              picked.value = loan;
            }}
          >
            {(loan) => <LoanFacts kind={kind.value} loan={loan} />}
          </PickCards>
        )}
      </LoadedList>
    </section>
  );
}
