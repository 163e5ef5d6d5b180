import { useEffect, useState } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { timeLeft } from './timeLeft';
import styles from './WithdrawalNotice.module.css';

interface WithdrawalNoticeProps {
  date: Date;
  /** Told at once, and when the time is up. It may come back: phones correct their clocks. */
  onTime?: (isUp: boolean) => void;
}

/** Counts down to the moment when a withdrawal is cancelled by itself. */
export function WithdrawalNotice({ date, onTime }: WithdrawalNoticeProps) {
  const [, redraw] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => redraw((count) => count + 1), 1000);
    return () => clearInterval(timer);
  }, []);
  const left = timeLeft(date);
  const isUp = left === undefined;
  useEffect(() => onTime?.(isUp), [isUp]);
  return (
    <p class={styles.notice} role="timer">
      {isUp
        ? translate('NOTIFICATIONS.CANCELLED')
        : translate('NOTIFICATIONS.CANCEL_IN', { params: { X: left } })}
    </p>
  );
}
