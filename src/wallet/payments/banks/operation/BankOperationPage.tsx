import { useEffect, useId } from 'preact/hooks';
import { trackScreen } from '../../../../backend/tracking';
import { container } from '../../../../core/Container';
import { leavePage } from '../../../../core/navigation/navigation';
import { translate } from '../../../../core/translations/translate';
import { AmountField } from '../../../../payment/amount/AmountField';
import { AccountGroup } from '../../../../widgets/choices/AccountGroup';
import { AccountOption } from '../../../../widgets/choices/AccountOption';
import { PageHeader } from '../../../../widgets/frames/PageHeader';
import { PageScaffold } from '../../../../widgets/frames/PageScaffold';
import { ListPlaces } from '../../../../widgets/sections/ListPlaces';
import { ActionButtonRow } from '../../../../widgets/sheets/ActionButtonRow';
import { useEntry } from '../../../../widgets/stack/EntryContext';
import { useStepsBack } from '../../../../widgets/stack/useStepsBack';
import { useStore } from '../../../../widgets/useStore';
import { accountNote, accountText } from '../BankAccount';
import { BankLogo } from '../BankLogo';
import { TransferEnds } from '../TransferEnds';
import { BankOperationStore } from './BankOperationStore';
import { openAccounts } from './openAccounts';

const TITLES = {
  from: 'FINANCIAL_SERVICES.ACCOUNT_RECEIVABLE',
  to: 'FINANCIAL_SERVICES.ACCOUNT_PAYABLE',
};

/** Brings money from a bank account to the wallet, or back. */
export function BankOperationPage() {
  const { handle } = useEntry();
  const store = useStore(() => new BankOperationStore(container));
  useEffect(() => {
    trackScreen('bankingOperation', 'BankingOperationOptimizedPage');
    void openAccounts(store, handle).then((isOpen) => isOpen || leavePage(handle));
  }, [store]);
  useStepsBack(store);
  return (
    <PageScaffold
      header={<PageHeader title={translate('FINANCIAL_SERVICES.BANKING_OPERATION')} />}
      bottom={
        <ActionButtonRow continueDisabled={store.continueDisabled.value} onContinue={() => store.goOn()} />
      }
    >
      <Step store={store} />
    </PageScaffold>
  );
}

function Step({ store }: { store: BankOperationStore }) {
  const group = useId();
  const step = store.step.value;
  const accounts = store.accounts.value;
  if (!accounts) return <ListPlaces count={3} />;
  if (step === 'amount') return <AmountStep store={store} />;
  return (
    <AccountGroup title={translate(TITLES[step])}>
      {accounts.map((account) => (
        <AccountOption
          key={account.key}
          group={group}
          mark={<BankLogo bank={account.bank} />}
          label={account.bank.name}
          note={accountNote(account)}
          isSelected={account.key === store[step].value?.key}
          onSelect={() => store.choose(account)}
        />
      ))}
    </AccountGroup>
  );
}

function AmountStep({ store: { ends, amountEntry } }: { store: BankOperationStore }) {
  return (
    <>
      {ends.value && <TransferEnds from={accountText(ends.value.from)} to={accountText(ends.value.to)} />}
      <AmountField entry={amountEntry} label={translate('FINANCIAL_SERVICES.CHOOSE_AMOUNT')} autoFocus />
    </>
  );
}
