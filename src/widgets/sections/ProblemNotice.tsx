import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { ActionButton } from '../sheets/ActionButton';
import styles from './LoadedList.module.css';

interface ProblemNoticeProps {
  problem: ComponentChildren;
  onRetry: () => unknown;
}

/** Stands in the place of what could not be loaded. */
export function ProblemNotice({ problem, onRetry }: ProblemNoticeProps) {
  return (
    <div class={styles.notice} role="alert">
      {typeof problem === 'string' ? <p>{problem}</p> : problem}
      <ActionButton label={translate('TRY_AGAIN')} onTap={onRetry} />
    </div>
  );
}
