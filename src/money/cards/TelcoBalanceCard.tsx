import { useEffect } from 'preact/hooks';
import { container } from '../../core/Container';
import { openRoute } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { useLaterTry } from '../../widgets/stack/useLaterTry';
import { useStore } from '../../widgets/useStore';
import { TelcoAccount } from '../telco/TelcoAccount';
import { BalanceCard } from './BalanceCard';
import { TelcoCardStore } from './TelcoCardStore';

export function TelcoBalanceCard() {
  const card = useStore(() => new TelcoCardStore(container.get(TelcoAccount)));
  useEffect(() => void card.reloadTelcoBalance(), [card]);
  useLaterTry(card.hasFailed.value, () => card.reloadTelcoBalance());
  return (
    <BalanceCard
      icon="telco"
      title={translate('TELCO_MAIN_BALANCE')}
      amount={card.amount}
      isLoading={card.isLoading.value}
      isRevealed={card.isRevealed}
      onToggleRevealed={() => card.toggleRevealed()}
      onOpen={() => openRoute('/telco/suivi-conso/?s=MOBILE')}
      chevron={<AppIcon name="chevron-right" size={16} />}
    />
  );
}
