import { translate } from '../../core/translations/translate';
import type { IconName } from '../../widgets/icons/AppIcon';

/** A service or a menu entry: all that menus, favourites, links and the search know of it. */
export interface Service {
  /** By which it is counted, chosen as a favourite, and opened or closed by the operator. */
  id: string;
  /** The text that names it. */
  translationKey: string;
  /** Its name while there is no such text. */
  label?: string;
  icon: IconName | `zui://${string}`;
  url: string;
  /** A tab of the bottom bar. */
  root?: boolean;
  /** Where it wants a newer app, the customer is told so and may go on. */
  opensOutdated?: boolean;
  /** Words by which the search finds it, beside its name. */
  tags?: readonly string[];
  searchable?: boolean;
  /** The customer classes that may open it; everybody may when there are none. */
  accessibleFor?: readonly string[];
  /** Lighter ones stand first. */
  weight: number;
  /** What the back end's histories call its payments. */
  inHistory?: readonly string[];
  /** What its taps are called in the analytics. */
  eventKey?: string;
}

/** Some stand in the catalogue under several ids: the first of each name. */
export function withoutNamesakes(services: readonly Service[]): readonly Service[] {
  const names = services.map(serviceName);
  return services.filter((_, place) => names.indexOf(names[place]!) === place);
}

export function serviceName({ translationKey, label }: Service): string {
  return translate(translationKey, { fallbackKey: label });
}
