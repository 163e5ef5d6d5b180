import { translate } from '../../../core/translations/translate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import type { Headline } from '../ConsumptionController';
import styles from './BalanceViewTile.module.css';
import { balanceIcon, expiryText, quantityLeft } from './balanceTexts';

const NAMES: Readonly<Record<Headline['kind'], string>> = {
  DATA: 'SUIVI_CONSO_PAGE.TELCO_INTERNET_BALANCE',
  VOICE: 'SUIVI_CONSO_PAGE.TELCO_VOICE_BALANCE',
  SMS: 'SUIVI_CONSO_PAGE.TELCO_SMS_BALANCE',
};

interface BalanceViewTileProps {
  headline: Headline;
  isLoading: boolean;
  /** Nobody could tell what is left: what isn't known must not be read as nothing. */
  hasFailed: boolean;
}

/** What is left for internet, for calls or for messages, at a glance. */
export function BalanceViewTile({ headline, ...state }: BalanceViewTileProps) {
  const { kind, balance } = headline;
  return (
    <li class={styles.tile} data-kind={kind}>
      <AppIcon name={balanceIcon(kind)} size={20} />
      <span class={styles.name}>{translate(NAMES[kind])}</span>
      <Left balance={balance} {...state} />
    </li>
  );
}

function Left({
  balance,
  isLoading,
  hasFailed,
}: Omit<BalanceViewTileProps, 'headline'> & Pick<Headline, 'balance'>) {
  if (isLoading) {
    return (
      <span class={styles.loading}>
        <SkeletonBox height={20} />
        <SkeletonBox height={12} />
      </span>
    );
  }
  if (!balance && hasFailed) return <Lines amount="–" note={translate('SUIVI_CONSO_PAGE.UNAVAILABLE')} />;
  if (!balance) return <Lines amount="0" note="---" />;
  return <Lines {...quantityLeft(balance)} note={expiryText(balance, 'dd/MM') || '---'} />;
}

function Lines({ amount, unit, note }: { amount: string; unit?: string; note: string }) {
  return (
    <>
      <strong class={styles.left} data-long={amount.length > 7}>
        {amount} <small>{unit}</small>
      </strong>
      <span class={styles.note}>{note}</span>
    </>
  );
}
