import type { ComponentChildren } from 'preact';
import { useContext } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { ActionButton } from '../sheets/ActionButton';
import { EntryContext } from '../stack/EntryContext';
import { tryAllAgain, useLaterTry } from '../stack/useLaterTry';
import styles from './LoadedList.module.css';

interface ProblemNoticeProps {
  problem: ComponentChildren;
  onRetry: () => unknown;
  /** Otherwise it also tries by itself, as soon as there is a network. */
  onlyOnTap?: boolean;
}

/** Stands in the place of what could not be loaded. */
export function ProblemNotice({ problem, onRetry, onlyOnTap }: ProblemNoticeProps) {
  const entry = useContext(EntryContext);
  useLaterTry(true, onRetry, onlyOnTap);
  return (
    <div class={styles.notice} role="alert">
      {typeof problem === 'string' ? <p>{problem}</p> : problem}
      <ActionButton label={translate('TRY_AGAIN')} onTap={() => tryAllAgain(entry)} />
    </div>
  );
}
