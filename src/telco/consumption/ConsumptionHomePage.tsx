import { useState } from 'preact/hooks';
import { configValue } from '../../backend/configValue';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { SegmentedTabs } from '../../widgets/choices/SegmentedTabs';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { useStore } from '../../widgets/useStore';
import { ConsumptionController, type Segment } from './ConsumptionController';
import styles from './ConsumptionHomePage.module.css';
import { MobileConsumption } from './mobile/MobileConsumption';
import { ResidentialBar, ResidentialConsumption } from './residence/ResidentialConsumption';
import { ResidentialStore } from './residence/ResidentialStore';

const SEGMENTS: readonly Segment[] = ['MOBILE', 'RESIDENCE'];

/** What is left on the customer's line, and on the lines at home. */
export function ConsumptionHomePage({ query }: PageProps) {
  const consumption = container.get(ConsumptionController);
  useState(() => consumption.enter(query.s));
  // What was found at home survives a look at the mobile.
  const residence = useStore(() => new ResidentialStore(container));
  const segment = consumption.segment.value;
  return (
    <BasicPage
      header={<PageHeader title={translate('SERVICES_NAME.TELCO_SUIVI_CONSO')} />}
      bottom={segment === 'RESIDENCE' && <ResidentialBar store={residence} />}
    >
      <div class={styles.page}>
        {configValue('DISPLAY_RESIDENTIAL_TAB', 'boolean', true) && (
          <SegmentedTabs
            label={translate('SERVICES_NAME.TELCO_SUIVI_CONSO')}
            segments={SEGMENTS.map((key) => ({ key, label: translate(`SUIVI_CONSO_PAGE.SEGMENT_${key}`) }))}
            selectedKey={segment}
            onChange={(key) => {
              consumption.segment.value = key;
            }}
          />
        )}
        {segment === 'MOBILE' ? <MobileConsumption /> : <ResidentialConsumption store={residence} />}
      </div>
    </BasicPage>
  );
}
