import { translate } from '../../../core/translations/translate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { IconMark } from '../../../widgets/icons/IconMark';
import { ListRow } from '../../../widgets/sections/ListRow';
import type { PickedLocation } from './AddressPicker';
import { showAddressPicker } from './showAddressPicker';

interface PlaceRowProps {
  place?: PickedLocation;
  onPick: (place: PickedLocation) => void;
}

/** The way to the map, and what was marked there. */
export function PlaceRow({ place, onPick }: PlaceRowProps) {
  const pick = async () => {
    const picked = await showAddressPicker();
    if (picked) onPick(picked);
  };
  return (
    <ListRow
      isFlush
      mark={<IconMark icon="agence" />}
      title={place?.name ?? translate('MARKETPLACE.LOCATION')}
      note={place?.address}
      end={<AppIcon name="chevron-right" size={20} />}
      onTap={pick}
    />
  );
}
