import { useEffect } from 'preact/hooks';
import type { Place } from '../../format/Place';

interface ListForChoiceProps {
  place: Place;
  /** Its script. */
  list: string;
  /** Read here, so that the list itself isn't drawn anew for it. */
  isAwaited: () => boolean;
}

/** Stands beside the things of a list, and tells the selector around them while they may be outdated. */
export function ListForChoice({ place: { choice }, list, isAwaited }: ListForChoiceProps) {
  const isOutdated = isAwaited();
  useEffect(() => {
    if (isOutdated) return choice?.awaitList(list);
    choice?.listArrived(list);
  }, [choice, list, isOutdated]);
  return null;
}

/** Where the things of such a list stand. */
export function placeInList(place: Place, list: string): Place {
  return place.choice ? { ...place, lists: [...(place.lists ?? []), list] } : place;
}
