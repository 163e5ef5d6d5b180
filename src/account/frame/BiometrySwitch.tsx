import { useEffect, useState } from 'preact/hooks';
import { container } from '../../core/Container';
import { isBiometryOn } from '../../core/customer';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { detectBiometricKind } from '../../session/biometry/biometry';
import { toggleBiometry } from '../../session/biometry/toggleBiometry';
import { SwitchRow } from '../../widgets/fields/SwitchRow';
import styles from './rows.module.css';

/** Missing on a device that can't recognise its owner. */
export function BiometrySwitch() {
  const [isPossible, setPossible] = useState(false);
  useEffect(() => {
    void detectBiometricKind().then((kind) => setPossible(kind !== null));
  }, []);
  if (!isPossible) return null;
  return (
    <div class={styles.biometrics}>
      <SwitchRow
        label={translate('BIOMTRY')}
        icon="fingerprint"
        isOn={isBiometryOn.in(container.get(StoreData))}
        onChange={toggleBiometry}
      />
    </div>
  );
}
