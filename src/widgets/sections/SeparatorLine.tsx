import { translate } from '../../core/translations/translate';
import styles from './SeparatorLine.module.css';

interface SeparatorLineProps {
  color?: string;
  thickness?: number;
  /** Parts two ways of doing the same. */
  withOr?: boolean;
}

export function SeparatorLine({ color, thickness = 1, withOr = false }: SeparatorLineProps) {
  return (
    <div class={styles.line} style={{ '--line-color': color, '--thickness': `${thickness}px` }}>
      {withOr && <span class={styles.or}>{translate('OR')}</span>}
    </div>
  );
}
