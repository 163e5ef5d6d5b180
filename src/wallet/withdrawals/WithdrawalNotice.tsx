import { useEffect, useState } from 'preact/hooks';
import { configValue } from '../../backend/configValue';
import { translate } from '../../core/translations/translate';
import { timeLeft } from './timeLeft';
import styles from './WithdrawalNotice.module.css';

/** Counts down to the moment when a withdrawal is cancelled by itself. */
export function WithdrawalNotice({ date }: { date: Date }) {
  const [, redraw] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => redraw((count) => count + 1), 1000);
    return () => clearInterval(timer);
  }, []);
  const left = timeLeft(date, configValue('CASHOUT_EXPIRY_TIME', 'integer', 20));
  return (
    <p class={styles.notice} role="timer">
      {left
        ? translate('NOTIFICATIONS.CANCEL_IN', { params: { X: left } })
        : translate('NOTIFICATIONS.CANCELLED')}
    </p>
  );
}
