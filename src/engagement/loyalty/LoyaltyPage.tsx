import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { IconMark } from '../../widgets/icons/IconMark';
import { LoadedContent } from '../../widgets/sections/LoadedContent';
import { useStore } from '../../widgets/useStore';
import { PageSpinner } from '../../widgets/wait/PageSpinner';
import styles from './LoyaltyPage.module.css';
import { LoyaltyStore } from './LoyaltyStore';
import { pointsText } from './pointsText';

export function LoyaltyPage() {
  const { points } = useStore(() => new LoyaltyStore(container.get(ApiClient)));
  useEffect(() => {
    trackScreen('loyalty', 'LoyaltyPage');
    void points.load();
  }, [points]);
  return (
    <BasicPage header={<PageHeader title={translate('SERVICES_NAME.LOYALTY')} />}>
      <div class={styles.points}>
        <IconMark icon="fidelite" size={88} />
        <LoadedContent loaded={points} skeleton={<PageSpinner />}>
          {(count) =>
            count === null ? (
              <p>{translate('LOYALTY.NONE')}</p>
            ) : (
              <>
                <strong>{pointsText(count)}</strong>
                <p>{translate('LOYALTY.EARNED')}</p>
              </>
            )
          }
        </LoadedContent>
      </div>
    </BasicPage>
  );
}
