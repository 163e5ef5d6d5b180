import { useEffect, useLayoutEffect, useRef } from 'preact/hooks';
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
  const awaited = useRef<(() => void) | undefined>(undefined);
  const endWait = () => {
    awaited.current?.();
    awaited.current = undefined;
  };
  // Before any list around this one tells that it has arrived: what was chosen there may be in this one.
  useLayoutEffect(() => {
    if (isOutdated) awaited.current ??= choice?.awaitList(list);
  }, [choice, list, isOutdated]);
  useLayoutEffect(() => endWait, [choice, list]);
  useEffect(() => {
    if (isOutdated) return;
    endWait();
    choice?.listArrived(list);
  }, [choice, list, isOutdated]);
  return null;
}

/** Where the things of such a list stand. */
export function placeInList(place: Place, list: string): Place {
  return place.choice ? { ...place, lists: [...(place.lists ?? []), list] } : place;
}
