import type { Texts } from '../../../core/navigation/route';

/** The id in a page's address. Anything but a number could make another call of the one that it goes into. */
export function readRouteId({ id = '' }: Texts): number | undefined {
  return /^\d{1,15}$/.test(id) ? Number(id) : undefined;
}
