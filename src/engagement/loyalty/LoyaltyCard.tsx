import { useEffect, useLayoutEffect, useState } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { configValue, isConfigKnown } from '../../backend/configValue';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { serviceOf } from '../../catalogue/services/builtInServices';
import { container } from '../../core/Container';
import { openRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { useNewDay } from '../../widgets/dates/useNewDay';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { useLoadedAgain } from '../../widgets/stack/useLoadedAgain';
import { useStore } from '../../widgets/useStore';
import { Spinner } from '../../widgets/wait/Spinner';
import styles from './LoyaltyCard.module.css';
import { LoyaltyStore } from './LoyaltyStore';
import { pointsText } from './pointsText';

const WISH = 'DISPLAY_LOYALTY_BALANCE';
const PATIENCE_MS = 5000;

/** The customer's points, if the operator wants that. Before the first visit nobody knows: it keeps their place then. */
export function LoyaltyCard() {
  const [isAwaited, setIsAwaited] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsAwaited(false), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!container.get(ServiceCatalogue).isFor(serviceOf('TELCO.SERVICES.LOYALTY'))) return null;
  // While the line is changed, the page of the former one is still there.
  if (configValue(WISH, 'boolean', false)) return <Points key={container.get(StoreData).ownNumber} />;
  return isAwaited && !isConfigKnown(WISH) ? <SkeletonBox height={65} radius="var(--radius-m)" /> : null;
}

function Points() {
  const store = useStore(() => new LoyaltyStore(container.get(ApiClient)));
  // Before the first drawing is seen: it would offer to subscribe.
  useLayoutEffect(() => void store.points.load(), [store]);
  useLoadedAgain(store.points);
  useNewDay(() => store.points.load());
  const { value: points, isLoading } = store.points;
  const isRevealed = store.isRevealed.value;
  const hasPoints = typeof points === 'number';
  const hasNone = points === null;
  return (
    <div class={styles.card}>
      <button
        type="button"
        class={styles.open}
        disabled={hasNone}
        onClick={() => openRoute('/telco/corvane-loaylty')}
      >
        <AppIcon name="fidelite" />
        <span class={styles.texts}>
          {translate('LOYALTY.POINTS')}
          {hasNone ? (
            <span>{translate('LOYALTY.NONE_YET')}</span>
          ) : (
            <strong>{hasPoints && isRevealed ? pointsText(points) : '---'}</strong>
          )}
        </span>
        {!isLoading && points === undefined && <strong>{translate('LOYALTY.SUBSCRIBE')}</strong>}
        {!hasNone && <AppIcon name="chevron-right" size={20} />}
      </button>
      {isLoading && (
        <span class={styles.eye}>
          <Spinner size={20} />
        </span>
      )}
      {!isLoading && hasPoints && (
        <button
          type="button"
          class={styles.eye}
          aria-label={translate(isRevealed ? 'LOYALTY.HIDE' : 'LOYALTY.SHOW')}
          onClick={() => store.toggleRevealed()}
        >
          <AppIcon name={isRevealed ? 'eye-off' : 'eye'} size={20} />
        </button>
      )}
    </div>
  );
}
