import { useSignal } from '@preact/signals';
import { useEffect, useRef } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { SwitchRow } from '../../../widgets/fields/SwitchRow';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import styles from './Choice.module.css';

interface KeepOfferProps {
  label: string;
  onKeep: () => Promise<void>;
}

/** Puts what is new on the customer's list, for the next order. */
export function KeepOffer({ label, onKeep }: KeepOfferProps) {
  const isWanted = useSignal(false);
  const place = useRef<HTMLDivElement>(null);
  // On small phones the button comes beneath the edge.
  useEffect(() => {
    if (isWanted.value) place.current?.scrollIntoView({ block: 'nearest' });
  }, [isWanted.value]);
  return (
    <div ref={place} class={styles.form}>
      <SwitchRow
        label={label}
        isOn={isWanted.value}
        onChange={(isOn) => {
          isWanted.value = isOn;
        }}
      />
      {isWanted.value && <ActionButton label={translate('MARKETPLACE.ADD')} onTap={onKeep} />}
    </div>
  );
}
