import { useEffect } from 'preact/hooks';
import { SwitchTrack } from '../widgets/fields/SwitchRow';
import { useStore } from '../widgets/useStore';
import { DevModeTaps } from './DevModeTaps';
import styles from './DevModeTapTarget.module.css';

interface DevModeTapTargetProps {
  /** How many quick taps it takes. */
  taps?: number;
  onChange: (isOn: boolean) => void;
}

/**
 * Looks like an empty corner of a header, until the developer tools are on: then it is the switch that ends them. All
 * that it brings up is loaded only then.
 */
export function DevModeTapTarget({ taps = 7, onChange }: DevModeTapTargetProps) {
  const counter = useStore(() => new DevModeTaps(taps, onChange));
  useEffect(() => void counter.start(), [counter]);
  if (counter.isOn.value) {
    return (
      <button
        type="button"
        role="switch"
        aria-checked="true"
        aria-label="DevTools"
        class={styles.target}
        onClick={() => counter.turnOff()}
      >
        <SwitchTrack isOn />
      </button>
    );
  }
  return (
    <button
      type="button"
      class={`${styles.target} ${styles.hidden}`}
      tabIndex={-1}
      aria-hidden="true"
      onClick={() => counter.tap()}
    />
  );
}
