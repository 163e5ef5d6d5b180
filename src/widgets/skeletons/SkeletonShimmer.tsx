import { type ComponentChildren, createContext } from 'preact';
import { useContext } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import styles from './skeletons.module.css';

const IsShimmering = createContext(false);

/** Lets the grey shapes of what is still loading breathe together, however deep they lie in each other. */
export function SkeletonShimmer({ children }: { children: ComponentChildren }) {
  if (useContext(IsShimmering)) return children;
  return (
    <IsShimmering.Provider value>
      <div class={styles.shimmer} role="status" aria-label={translate('PLEASE_WAIT')}>
        {children}
      </div>
    </IsShimmering.Provider>
  );
}
