import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { CardFacts } from '../offers/PickCards';
import type { Loan, LoanKind } from './Loan';

export function LoanFacts({ kind, loan }: { kind: LoanKind; loan: Loan }) {
  const { text, node, validity, fee } = loan;
  const icon = kind === 'DATA' ? 'internet-mobile' : 'credit-telephonique';
  return (
    <CardFacts
      facts={[{ icon, text, note: node.title }]}
      validity={validity}
      price={translate('EMERGENCY.FEES', { params: { X: formatMoney(fee) } })}
    />
  );
}
