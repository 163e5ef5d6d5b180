import { translate } from '../../core/translations/translate';
import { storedNumberText } from '../../widgets/contacts/numberText';
import { formatDateTimeLong } from '../../widgets/dates/dateTexts';
import { formatMoney } from '../../widgets/format/formatMoney';
import { FactSheet } from '../../widgets/receipt/FactSheet';
import { NoticeLine } from '../../widgets/sections/NoticeLine';
import type { PendingWithdrawal } from './PendingWithdrawal';
import { WithdrawalNotice } from './WithdrawalNotice';
import { withdrawalTotal } from './withdrawalTotal';

interface ConfirmWithdrawalProps {
  withdrawal: PendingWithdrawal;
  onTime: (isUp: boolean) => void;
}

export function ConfirmWithdrawalDialog({ withdrawal, onTime }: ConfirmWithdrawalProps) {
  const { amount, initiator, tax, fee, date } = withdrawal;
  return (
    <>
      <FactSheet
        title={translate('TRANSFERT_PAGE.CONFIRM_CASHOUT_TITLE')}
        amount={formatMoney(amount)}
        facts={[
          [translate('TRANSFERT_PAGE.CASHOUT_AGENT'), storedNumberText(initiator)],
          [translate('TRANSFERT_PAGE.CASHOUT_FEE'), fee === undefined ? undefined : formatMoney(fee)],
          [translate('TRANSFERT_PAGE.CASHOUT_TAX'), formatMoney(tax ?? 0)],
          [translate('TOTAL_AMOUNT'), withdrawalTotal(withdrawal)],
          [translate('TRANSFERT_PAGE.CASHOUT_DATE'), formatDateTimeLong(date, { separator: '/' })],
        ]}
      />
      <NoticeLine text={fee === undefined ? translate('PAYMENT.FEES_UNKNOWN') : undefined} />
      <WithdrawalNotice date={date} onTime={onTime} />
    </>
  );
}
