import { signal } from '@preact/signals';
import { pause } from '../../src/core/values/pause';
import { openSideMenu } from '../../src/widgets/frames/openSideMenu';
import { PageScaffold } from '../../src/widgets/frames/PageScaffold';
import type { IconName } from '../../src/widgets/icons/AppIcon';
import { AppIcon } from '../../src/widgets/icons/AppIcon';
import iconTable from '../../src/widgets/icons/icons.json';
import styles from './gallery.module.css';

const refreshed = signal(0);

async function refresh(): Promise<void> {
  await fetch('/news');
  // Long enough to see the ring.
  await pause(600);
  refreshed.value++;
}

export function SectionsPage() {
  const icons = Object.keys(iconTable) as IconName[];
  return (
    <PageScaffold
      header={
        <div class={styles.bar}>
          <button type="button" aria-label="Menu" onClick={openSideMenu}>
            <AppIcon name="menu" />
          </button>
          <strong>71 00 00 01</strong>
        </div>
      }
      onRefresh={refresh}
      bottomNavigation={
        <div class={styles.navigation}>
          {(['home-1', 'univers_zmy', 'telco', 'yondo_market-place', 'yondo-qrcode'] as const).map((name) => (
            <button type="button" key={name} aria-label={name}>
              <AppIcon name={name} />
            </button>
          ))}
        </div>
      }
    >
      <p>{refreshed.value}×</p>
      <div class={styles.icons}>
        {icons.map((name) => (
          <figure key={name}>
            <AppIcon name={name} />
            <figcaption>{name}</figcaption>
          </figure>
        ))}
      </div>
    </PageScaffold>
  );
}
