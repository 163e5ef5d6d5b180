import { useEffect, useRef } from 'preact/hooks';
import { configValue } from '../../backend/configValue';
import { translate } from '../../core/translations/translate';
import { truncateText } from '../../core/values/truncateText';
import { IconMark } from '../../widgets/icons/IconMark';
import { formatDistanceKm } from '../../widgets/map/geoPoint';
import { ListRow } from '../../widgets/sections/ListRow';
import type { AgenciesStore } from './AgenciesStore';
import type { Agency } from './Agency';
import styles from './AgencyTile.module.css';

interface AgencyTileProps {
  store: AgenciesStore;
  agency: Agency;
}

export function AgencyTile({ store, agency }: AgencyTileProps) {
  const { name, description, isOpen } = agency;
  const tile = useRef<HTMLDivElement>(null);
  const isSelected = store.selected.value === agency;
  const distance = distanceTo(agency, store);
  // A position that is found late puts the list in another order. Whoever has gone on to another on the map stays there.
  useEffect(() => {
    if (isSelected && store.target.peek() === agency) tile.current?.scrollIntoView({ block: 'nearest' });
  }, [distance]);
  return (
    <div ref={tile} class={styles.tile} data-selected={isSelected}>
      <ListRow
        mark={<IconMark icon="agence" />}
        title={<strong>{truncateText(name, 32)}</strong>}
        note={truncateText(description, 50)}
        end={
          <span class={styles.end}>
            <strong data-open={isOpen}>
              {translate(isOpen ? 'NEARBY_AGENCIES.OPENED' : 'NEARBY_AGENCIES.CLOSED')}
            </strong>
            <span>{distance}</span>
          </span>
        }
        onTap={() => store.select(agency)}
      />
    </div>
  );
}

/** By road once the customer has asked for the way, until then as the crow flies. */
function distanceTo(agency: Agency, { ways, position }: AgenciesStore): string {
  const way = ways.value.get(agency);
  if (way?.distance) {
    const texts = way.duration ? [way.distance, `(${way.duration})`] : [way.distance];
    // Figures stay with their units.
    return texts.map((text) => text.replaceAll(' ', '\u00a0')).join(' ');
  }
  const isShown = configValue('DISPLAY_NEARBY_AGENCY_DISTANCE', 'boolean', true);
  return isShown && position.value ? formatDistanceKm(position.value, agency.at) : '';
}
