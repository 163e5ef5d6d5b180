import { translate } from '../../core/translations/translate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { BalanceCard } from './BalanceCard';
import type { MoneyCardStore } from './MoneyCardStore';

export function MoneyBalanceCard({ card, amount }: { card: MoneyCardStore; amount: number | undefined }) {
  const isExpanded = card.isExpanded.value;
  return (
    <BalanceCard
      icon="wallet"
      title={translate('ZMY_PRINCIPAL_ACCOUNT')}
      amount={amount}
      isLoading={card.isLoading.value}
      isRevealed={card.isRevealed.value}
      onToggleRevealed={() => card.toggleBalances()}
      onOpen={() => card.showBalance()}
      isExpanded={isExpanded}
      chevron={<AppIcon name={isExpanded ? 'chevron-up' : 'chevron-down'} size={16} />}
    />
  );
}
