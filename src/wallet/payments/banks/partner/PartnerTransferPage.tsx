import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../../backend/tracking';
import { container } from '../../../../core/Container';
import { translate } from '../../../../core/translations/translate';
import { accountNumberText } from '../../../../core/values/accountNumberText';
import { AmountField } from '../../../../payment/amount/AmountField';
import { FavoritesStrip } from '../../../../widgets/favorites/FavoritesStrip';
import { AppTextField } from '../../../../widgets/fields/AppTextField';
import { PageHeader } from '../../../../widgets/frames/PageHeader';
import { PageScaffold } from '../../../../widgets/frames/PageScaffold';
import { ActionButtonRow } from '../../../../widgets/sheets/ActionButtonRow';
import { useStepsBack } from '../../../../widgets/stack/useStepsBack';
import { useStore } from '../../../../widgets/useStore';
import { FundsField } from '../../../transfers/money/FundsField';
import { refreshFundsChoices } from '../../../transfers/money/fundsChoices';
import { TransferEnds } from '../TransferEnds';
import { PartnerTransferStore } from './PartnerTransferStore';

export function PartnerTransferPage() {
  const store = useStore(() => new PartnerTransferStore(container));
  useEffect(() => {
    trackScreen('standardChatered', 'StandardChateredPage');
    void refreshFundsChoices();
  }, []);
  useStepsBack(store);
  return (
    <PageScaffold
      header={<PageHeader title={translate('SERVICES_NAME.STANDARD_BANK')} />}
      bottom={
        <ActionButtonRow continueDisabled={store.continueDisabled.value} onContinue={() => store.goOn()} />
      }
    >
      {store.isAccountChosen.value ? <AmountStep store={store} /> : <AccountStep store={store} />}
    </PageScaffold>
  );
}

function AccountStep({ store }: { store: PartnerTransferStore }) {
  return (
    <>
      <AppTextField
        label={translate('BANK_CBW.ACCOUNT_NUMBER')}
        icon="corvane-bank"
        value={store.typedAccount}
        onChange={() => {
          store.accountName.value = '';
        }}
        inputMode="numeric"
        autoComplete="off"
        required
      />
      <FavoritesStrip
        favoritesKey="FAVS_SERVICE_STANDARD_BANK"
        icon="corvane-bank"
        candidate={{ value: store.accountNumber.value }}
        onPick={(account) => store.pick(account)}
      />
    </>
  );
}

function AmountStep({ store }: { store: PartnerTransferStore }) {
  return (
    <>
      <TransferEnds
        from={translate('FINANCIAL_SERVICES.ZMY_ACCOUNT')}
        to={store.accountName.value || accountNumberText(store.accountNumber.value)}
      />
      <AmountField entry={store.amountEntry} label={translate('FINANCIAL_SERVICES.CHOOSE_AMOUNT')} />
      <FundsField question="SOURCE_OF_FUNDS" answer={store.sourceOfFunds} required />
      <FundsField question="PURPOSE_OF_FUNDS" answer={store.purposeOfFunds} required />
    </>
  );
}
