import { useEffect } from 'preact/hooks';
import { useStore } from '../widgets/useStore';
import { DevModeTaps } from './DevModeTaps';
import styles from './DevModeTapTarget.module.css';

interface DevModeTapTargetProps {
  /** How many quick taps it takes. */
  taps?: number;
  onChange: (isOn: boolean) => void;
}

/** Looks like an empty corner of a header. All that it brings up is loaded only then. */
export function DevModeTapTarget({ taps = 7, onChange }: DevModeTapTargetProps) {
  const counter = useStore(() => new DevModeTaps(taps, onChange));
  useEffect(() => void counter.start(), [counter]);
  return (
    <button
      type="button"
      class={styles.target}
      tabIndex={-1}
      aria-hidden="true"
      onClick={() => counter.tap()}
    />
  );
}
