import { Spinner } from '../../../widgets/wait/Spinner';
import styles from './lists.module.css';

/** Lies over a list while the things that it shows are loaded anew. What stands in it can still be used. */
export function Renewal() {
  return (
    <div class={styles.renewal} role="status">
      <Spinner />
    </div>
  );
}
