import { openService } from '../../../catalogue/openService';
import { ServiceCatalogue } from '../../../catalogue/ServiceCatalogue';
import type { Service } from '../../../catalogue/services/Service';
import { ServiceTile } from '../../../catalogue/tiles/ServiceTile';
import { container } from '../../../core/Container';
import { joinQuery, queryText } from '../../../core/navigation/address';
import { NavDirection } from '../../../core/navigation/Navigator';
import type { Layer } from '../../../core/navigation/PageStack';
import { translate } from '../../../core/translations/translate';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../../widgets/sheets/openPanel';
import { PanelContent } from '../../../widgets/sheets/PanelContent';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import { useStore } from '../../../widgets/useStore';
import { type ScannedUser, ScannedUserStore } from './ScannedUserStore';
import styles from './showScannedCardSheet.module.css';

/** Somebody whose card was scanned, and what can be done for them. */
export async function showScannedCardSheet(user: ScannedUser): Promise<void> {
  const sheet = openPanel((layer) => <ScannedCard user={user} layer={layer} />, {
    label: translate('QR_PAGE.SCANNED_CARD'),
  });
  await sheet.result;
}

function ScannedCard({ user, layer }: { user: ScannedUser; layer: Layer }) {
  const store = useStore(() => new ScannedUserStore(user, container.get(ServiceCatalogue)));
  const open = ({ url }: Service) => {
    layer.close();
    const address = joinQuery(url, queryText({ to: store.msisdn }));
    void openService(address, { direction: NavDirection.REPLACE });
  };
  return (
    <PanelContent foot={<ActionButtonRow buttons="back" onQuit={() => layer.close()} />}>
      <div class={styles.card}>
        <div>
          {store.isLoading.value ? (
            <SkeletonBox width={160} height={28} />
          ) : (
            <h2 class={styles.name}>{store.userName.value}</h2>
          )}
          <p class={styles.number}>{storedNumberText(store.msisdn)}</p>
        </div>
        <div class={styles.services}>
          {store.availableServices.map((service) => (
            <ServiceTile key={service.id} service={service} onTap={() => open(service)} />
          ))}
        </div>
      </div>
    </PanelContent>
  );
}
