import { useSignalEffect } from '@preact/signals';
import { useEffect, useId } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { AccountOption } from '../../../widgets/choices/AccountOption';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import { useStore } from '../../../widgets/useStore';
import styles from './DebitAccountSelector.module.css';
import { DebitAccountSelectorStore } from './DebitAccountSelectorStore';

interface DebitAccountSelectorProps {
  amount: number;
  /** Told at once and after every change. */
  onChoiceChange: (isBlocked: boolean) => void;
}

/** Asks which bonus pays. */
export function DebitAccountSelector({ amount, onChoiceChange }: DebitAccountSelectorProps) {
  const group = useId();
  const chooser = useStore(
    () => new DebitAccountSelectorStore(container.get(ApiClient), container.get(StoreData), amount),
  );
  useEffect(() => void chooser.loadBonusWallets(), [chooser]);
  useSignalEffect(() => onChoiceChange(chooser.isBlocked.value));

  const state = chooser.state.value;
  return (
    <fieldset class={styles.chooser} aria-busy={state === 'loading'}>
      <legend>{translate('BONUS_TRANSFER.ACCOUNT')}</legend>
      {state === 'loading' && <SkeletonBox height={48} />}
      {state === 'failed' && <p class={styles.warning}>{translate('BONUS_TRANSFER.NO_BALANCES')}</p>}
      {state === 'ready' && chooser.isBlocked.value && (
        <p class={styles.warning}>{translate('SOLDE_INSUFFISANT')}</p>
      )}
      {chooser.lines.value.map((line) => (
        <AccountOption
          key={line.code}
          group={group}
          label={translate(line.title)}
          amount={line.amount}
          disabled={line.disabled}
          isSelected={line.code === chooser.selectedCode.value}
          onSelect={() => chooser.setBonusWalletChoice(line.code)}
        />
      ))}
    </fieldset>
  );
}
