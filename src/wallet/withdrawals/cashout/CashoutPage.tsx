import { useEffect } from 'preact/hooks';
import { container } from '../../../core/Container';
import { leavePage } from '../../../core/navigation/navigation';
import type { PageProps } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { PayeeStep } from '../../../payment/payee/PayeeStep';
import { useLinkedOrder } from '../../../payment/useLinkedOrder';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { useStore } from '../../../widgets/useStore';
import { CashoutStore } from './CashoutStore';
import { KNOWN_AGENTS } from './cashoutPayment';

export function CashoutPage({ query }: PageProps) {
  const { handle } = useEntry();
  const takeOrder = useLinkedOrder(query);
  const store = useStore(() => new CashoutStore(container, () => leavePage(handle)));
  useEffect(() => store.start(takeOrder()), [store]);
  return (
    <BasicPage
      header={<PageHeader title={translate('CASHOUT.TITLE')} />}
      bottom={<ActionButtonRow {...store.form.barFor(() => store.submit())} />}
    >
      <PayeeStep
        form={store.form}
        label={translate('CASHOUT.INPUT_AGENT_CODE')}
        amountLabel={translate('CASHOUT.INPUT_AMOUNT')}
        icon="retrait-money"
        favoritesKey={KNOWN_AGENTS}
      />
    </BasicPage>
  );
}
