import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import type { IconName } from '../../../widgets/icons/AppIcon';
import { IconMark } from '../../../widgets/icons/IconMark';
import { ListRow } from '../../../widgets/sections/ListRow';
import { openPanel } from '../../../widgets/sheets/openPanel';
import { PanelContent } from '../../../widgets/sheets/PanelContent';
import { MarketplaceMenu, type MarketplaceMenuEntry, openMenuEntry } from './MarketplaceMenu';

const ICONS: Readonly<Record<string, IconName>> = {
  MY_TICKETS: 'ticket',
  MY_SERVICES: 'play',
  MY_DELIVERY_ADDRESSES: 'agence',
  MY_FAVORITE: 'heart',
  NUMBER_DELIVERY: 'phone',
  MY_ORDER: 'order',
  TICKET_VALIDATION: 'paiement-marchand',
  'DELIVERY_ITINERARY.TITLE': 'delivery',
};

/** Where the customer finds what is theirs in the shop. */
export function showMarketplaceMenu(): void {
  const entries = container.get(MarketplaceMenu).visibleEntries;
  openPanel(
    (layer) => {
      const open = (entry: MarketplaceMenuEntry) => {
        layer.close();
        return openMenuEntry(entry);
      };
      return (
        <PanelContent>
          <ul>
            {entries.map((entry) => (
              <li key={entry.key}>
                <ListRow
                  isFlush
                  mark={<IconMark icon={ICONS[entry.key] ?? 'file'} />}
                  title={translate(`MARKETPLACE.${entry.key}`, { fallbackKey: entry.fallback ?? entry.key })}
                  onTap={() => open(entry)}
                />
              </li>
            ))}
          </ul>
        </PanelContent>
      );
    },
    { label: translate('MARKETPLACE.MENU') },
  );
}
