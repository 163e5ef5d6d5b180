import { type Fields, isTrue, textOf } from '../../core/values/fieldReaders';
import type { GeoPoint } from '../../platform/position';
import { readGeoPoint } from '../../widgets/map/geoPoint';

export interface Agency {
  /** Where it stands, as the back end writes it: nothing else tells agencies apart. */
  id: string;
  at: GeoPoint;
  name: string;
  description: string;
  isOpen: boolean;
}

/** One without a place can't be visited. */
export function readAgency({ position, name, description, open }: Fields): Agency | undefined {
  const id = textOf(position) ?? '';
  const at = readGeoPoint(id);
  if (!at) return undefined;
  return { id, at, name: textOf(name) ?? '', description: textOf(description) ?? '', isOpen: isTrue(open) };
}
