import { translate } from '../../../core/translations/translate';
import { AmountField } from '../../../payment/amount/AmountField';
import { PayeeStep } from '../../../payment/payee/PayeeStep';
import { SwitchRow } from '../../../widgets/fields/SwitchRow';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { OneButton } from '../../../widgets/sheets/ActionButtonRow';
import { type ShowActionBar, useActionBar } from '../../../widgets/sheets/useActionBar';
import type { ShopPaymentStore } from './ShopPaymentStore';

/** The store belongs to the page: what was entered survives a look at another segment. */
export function ShopPaymentForm({ store, onBar }: { store: ShopPaymentStore; onBar: ShowActionBar }) {
  useActionBar(
    onBar,
    store.payee.isScanning.value
      ? { buttons: OneButton.CANCEL }
      : { continueDisabled: store.continueDisabled.value, onContinue: () => store.submit() },
  );
  return (
    <PayeeStep
      choice={store.payee}
      label={translate('QR_PAGE.INPUT_MERCHANT_CODE')}
      icon="yondo_market-place"
      favoritesKey="FAVS.SERVICE.MERCHANTS"
      offersToKeep
    >
      <AmountField entry={store.amountEntry} label={translate('QR_PAGE.INPUT_AMOUNT')} />
      {store.isTrader.value && <TraderFee store={store} />}
    </PayeeStep>
  );
}

function TraderFee({ store: { fee, paysFee } }: { store: ShopPaymentStore }) {
  return (
    <SwitchRow
      label={translate('QR_PAGE.WITHDRAW_FEES')}
      description={fee.value.value === undefined ? '–' : formatMoney(fee.value.value)}
      isOn={paysFee.value}
      onChange={(isOn) => {
        paysFee.value = isOn;
      }}
    />
  );
}
