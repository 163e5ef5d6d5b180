import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { formatMoney } from '../../widgets/format/formatMoney';
import { AppIcon, type IconName } from '../../widgets/icons/AppIcon';
import { Spoken } from '../../widgets/Spoken';
import { useSingleRun } from '../../widgets/useSingleRun';
import { Spinner } from '../../widgets/wait/Spinner';
import styles from './BalanceCard.module.css';

interface BalanceCardProps {
  icon: IconName;
  title: string;
  /** Nothing is shown as a mask, never as 0. */
  amount: number | undefined;
  isLoading: boolean;
  isRevealed: boolean;
  onToggleRevealed: () => Promise<void>;
  onOpen: () => unknown;
  /** For a card that unfolds in place. */
  isExpanded?: boolean;
  chevron: ComponentChildren;
}

export function BalanceCard(props: BalanceCardProps) {
  const { icon, title, amount, isLoading, isRevealed, onOpen, isExpanded, chevron } = props;
  const { run: toggleRevealed } = useSingleRun(props.onToggleRevealed);
  const isShown = isRevealed && amount !== undefined;
  return (
    <div class={styles.card}>
      <button type="button" class={styles.open} aria-expanded={isExpanded} onClick={onOpen}>
        <span class={styles.mark}>{isLoading ? <Spinner size={24} /> : <AppIcon name={icon} />}</span>
        <span class={styles.title}>
          {title}
          {chevron}
        </span>
        <strong class={styles.amount}>{isShown ? formatMoney(amount) : <HiddenAmount />}</strong>
      </button>
      <button
        type="button"
        class={styles.eye}
        aria-label={translate(isRevealed ? 'BALANCE.HIDE' : 'BALANCE.SHOW', { params: { ACCOUNT: title } })}
        onClick={toggleRevealed}
      >
        <AppIcon name={isRevealed ? 'eye-off' : 'eye'} size={20} />
      </button>
      <Spoken isNews>{isShown && `${title}: ${formatMoney(amount)}`}</Spoken>
    </div>
  );
}

function HiddenAmount() {
  const stars = formatMoney(0, { decimalDigits: 0 }).replace('0', ' * * * * * ').trim();
  return (
    <>
      <span aria-hidden="true">{stars}</span>
      <Spoken>{translate('BALANCE.HIDDEN')}</Spoken>
    </>
  );
}
