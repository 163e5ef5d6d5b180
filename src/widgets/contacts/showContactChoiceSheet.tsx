import { AppIcon, type IconName } from '../icons/AppIcon';
import { openPanel } from '../sheets/openPanel';
import styles from './showContactChoiceSheet.module.css';

export interface IconListRow<T = unknown> {
  label: string;
  /** What the row stands for. */
  data: T;
  icon?: IconName;
  /** Whose it is. */
  owner?: string;
}

/** Lets the customer choose one of some rows; nothing when the sheet is left. */
export function showContactChoiceSheet<T>(
  rows: readonly IconListRow<T>[],
  title: string,
): Promise<IconListRow<T> | undefined> {
  const heading = [title, rows[0]?.owner].filter(Boolean).join(' ');
  const sheet = openPanel<IconListRow<T>>(
    (layer) => (
      <div class={styles.sheet}>
        <h2>{heading}</h2>
        <ul>
          {rows.map((row) => (
            <li key={row.label}>
              <button type="button" onClick={() => layer.close(row)}>
                {row.icon && <AppIcon name={row.icon} size={20} />}
                <span>{row.label}</span>
              </button>
            </li>
          ))}
        </ul>
      </div>
    ),
    { label: heading },
  );
  return sheet.result;
}
