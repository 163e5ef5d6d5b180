import { useState } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { IonGlyph } from '../../../widgets/icons/IonGlyph';
import { CardList } from '../../../widgets/sections/CardList';
import { ListRow } from '../../../widgets/sections/ListRow';
import { TextButton } from '../../../widgets/sheets/TextButton';
import type { AppTotals } from './AppConsumption';
import styles from './AppTotalsSection.module.css';
import { appName, appUsageStyle } from './appUsageStyles';
import { ShareRing } from './ShareRing';

interface AppTotalsSectionProps {
  /** The operator's own may have a place for the total: "{{TOTAL}}". */
  title: string;
  totals: AppTotals;
  /** Writes an amount with its unit. */
  write: (amount: number) => string;
}

const TOP = 5;
const COLORS = [
  ...['#ff7900', 'var(--color-on-surface)', '#8f8f8f', '#ffb400', '#492191', '#a885d8', '#ff8ad4', '#595959'],
  ...[
    '#0a6e31',
    '#ffd200',
    '#cd3c14',
    '#085ebd',
    '#c19372',
    '#62342d',
    '#4bb4e6',
    '#d6d6d6',
    '#d9c2f0',
    '#ffb4e6',
  ],
];

/** How something was shared out among the applications: drawn, and told by the list beneath. */
export function AppTotalsSection({ title, totals: { total, shares }, write }: AppTotalsSectionProps) {
  const [picked, pick] = useState<string>();
  const [showsAll, showAll] = useState(false);
  const slices = shares.map(({ application, amount }, index) => ({
    key: application,
    amount,
    color: COLORS[index % COLORS.length]!,
  }));
  const toggle = (key: string) => pick(key === picked ? undefined : key);
  const shown = slices.find(({ key }) => key === picked);
  return (
    <section class={styles.section}>
      <h2>{title.replace('{{TOTAL}}', write(total))}</h2>
      <ShareRing slices={slices} pickedKey={picked} onPick={toggle}>
        <strong>{write(shown?.amount ?? total)}</strong>
        {shown && appName(shown.key)}
      </ShareRing>
      <CardList>
        {slices.slice(0, showsAll ? undefined : TOP).map(({ key, amount, color }) => (
          <li key={key} aria-current={key === picked}>
            <ListRow
              mark={<Logo application={key} />}
              title={appName(key)}
              end={
                <span class={styles.amount}>
                  {write(amount)}
                  <i style={{ background: color }} />
                </span>
              }
              onTap={() => toggle(key)}
            />
          </li>
        ))}
      </CardList>
      {slices.length > TOP && (
        <TextButton
          label={translate(`SUIVI_CONSO_PAGE.${showsAll ? 'SEE_LESS' : 'SEE_MORE'}`)}
          endIcon={showsAll ? 'chevron-up' : 'chevron-down'}
          onTap={() => showAll(!showsAll)}
        />
      )}
    </section>
  );
}

function Logo({ application }: { application: string }) {
  const { logo, color } = appUsageStyle(application);
  return (
    <span class={styles.logo}>
      <IonGlyph name={logo} size={20} color={color} />
    </span>
  );
}
