/*
 * Draws a list of one tappable row with an icon, the label in bold and a chevron. It keeps no
 * state: a tap goes straight to `onTap`.
 */
import { AppIcon } from '../icons/AppIcon';
import { IconMark } from '../icons/IconMark';
import { CardList } from '../sections/CardList';
import { ListRow } from '../sections/ListRow';

/** Leads to the scanner. */
export function ScanRow({ label, onTap }: { label: string; onTap: () => unknown }) {
  return (
    <CardList>
      <li>
        <ListRow
          mark={<IconMark icon="paiement-marchand" />}
          title={<strong>{label}</strong>}
          end={<AppIcon name="chevron-right" size={20} />}
          onTap={onTap}
        />
      </li>
    </CardList>
  );
}
