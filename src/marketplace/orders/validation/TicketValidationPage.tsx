import { useSignal } from '@preact/signals';
import { useEffect, useRef } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { SegmentedTabs } from '../../../widgets/choices/SegmentedTabs';
import { ScanRow } from '../../../widgets/codes/ScanRow';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { keyboardFor } from '../../../widgets/fields/inputMask';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { CardList } from '../../../widgets/sections/CardList';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { SeparatorLine } from '../../../widgets/sections/SeparatorLine';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { useOnTop } from '../../../widgets/stack/useOnTop';
import { useStore } from '../../../widgets/useStore';
import { TicketHead } from '../tickets/TicketHead';
import styles from './TicketValidationPage.module.css';
import { TicketValidationStore } from './TicketValidationStore';

/** For stewards: checks tickets by camera or number, and shows those that were checked. */
export function TicketValidationPage() {
  const store = useStore(() => new TicketValidationStore(container));
  const tab = useSignal<'VALIDATION' | 'HISTORIQUE'>('VALIDATION');
  useEffect(() => {
    trackScreen('ticketValidation', 'TicketValidationPage');
  }, []);
  const isChecking = tab.value === 'VALIDATION';
  const bottom = isChecking && (
    <ActionButtonRow continueLabel={translate('MARKETPLACE.VALIDATE')} onContinue={() => store.validate()} />
  );
  return (
    <BasicPage header={<PageHeader title={translate('MARKETPLACE.TICKET.VALIDATION')} />} bottom={bottom}>
      <div class={styles.page}>
        <SegmentedTabs
          label={translate('MARKETPLACE.TICKET.VALIDATION')}
          segments={[
            { key: 'VALIDATION', label: translate('MARKETPLACE.TICKET.TO_CHECK') },
            { key: 'HISTORIQUE', label: translate('MARKETPLACE.TICKET.CHECKED') },
          ]}
          selectedKey={tab.value}
          onChange={(key) => {
            tab.value = key;
          }}
        />
        {isChecking ? <TicketForm store={store} /> : <History store={store} />}
      </div>
    </BasicPage>
  );
}

function TicketForm({ store }: { store: TicketValidationStore }) {
  const field = useRef<HTMLInputElement>(null);
  const isOnTop = useOnTop();
  // After a no, whatever is typed next takes the place of the number that was refused.
  useEffect(() => {
    if (isOnTop && store.number.peek()) field.current?.select();
  }, [isOnTop]);
  return (
    <>
      <ScanRow label={translate('MARKETPLACE.TICKET.SCAN')} onTap={() => store.scan()} />
      <SeparatorLine withOr />
      <AppTextField
        label={translate('MARKETPLACE.TICKET.WRITE_NUMBER_TICKET')}
        icon="ticket"
        value={store.number}
        mask={store.mask}
        control={field}
        inputMode={keyboardFor(store.mask)}
        autoComplete="off"
      />
    </>
  );
}

function History({ store }: { store: TicketValidationStore }) {
  // Each time it is looked at: more have been checked meanwhile.
  useEffect(() => void store.history.load(), [store]);
  return (
    <LoadedList
      list={store.history}
      emptyText={translate('MARKETPLACE.TICKET.NONE_CHECKED')}
      emptyIcon="ticket"
    >
      {(tickets) => (
        <CardList>
          {tickets.map((ticket) => (
            <li key={ticket.id} class={styles.ticket}>
              <TicketHead
                ticket={ticket}
                note={translate('MARKETPLACE.NUMBERED', {
                  params: { NUMBER: spacedNumber(ticket.code ?? '') },
                })}
              />
            </li>
          ))}
        </CardList>
      )}
    </LoadedList>
  );
}
