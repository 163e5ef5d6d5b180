import { translate } from '../../../core/translations/translate';
import { PayeeStep } from '../../../payment/payee/PayeeStep';
import { SwitchRow } from '../../../widgets/fields/SwitchRow';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { type ShowActionBar, useActionBar } from '../../../widgets/sheets/useActionBar';
import type { ShopPaymentStore } from './ShopPaymentStore';

/** The store belongs to the page: what was entered survives a look at another segment. */
export function ShopPaymentForm({ store, onBar }: { store: ShopPaymentStore; onBar: ShowActionBar }) {
  useActionBar(
    onBar,
    store.form.barFor(() => store.submit(), store.continueDisabled.value),
  );
  return (
    <PayeeStep
      form={store.form}
      label={translate('QR_PAGE.INPUT_MERCHANT_CODE')}
      amountLabel={translate('QR_PAGE.INPUT_AMOUNT')}
      icon="yondo_market-place"
      favoritesKey="FAVS.SERVICE.MERCHANTS"
      keepsOnlyNamed
    >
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
