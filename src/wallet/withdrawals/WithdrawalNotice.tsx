import { useEffect, useState } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { timeLeft } from './timeLeft';
import styles from './WithdrawalNotice.module.css';

/** Counts down to the moment when a withdrawal is cancelled by itself. */
export function WithdrawalNotice({ date, onExpired }: { date: Date; onExpired?: () => void }) {
  const [, redraw] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => redraw((count) => count + 1), 1000);
    return () => clearInterval(timer);
  }, []);
  const left = timeLeft(date);
  const isExpired = left === undefined;
  useEffect(() => {
    if (isExpired) onExpired?.();
  }, [isExpired]);
  return (
    <p class={styles.notice} role="timer">
      {isExpired
        ? translate('NOTIFICATIONS.CANCELLED')
        : translate('NOTIFICATIONS.CANCEL_IN', { params: { X: left } })}
    </p>
  );
}
