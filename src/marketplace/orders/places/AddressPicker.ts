import { batch, computed, signal } from '@preact/signals';
import { Loaded } from '../../../backend/Loaded';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { Debouncer } from '../../../core/values/Debouncer';
import { searchMatcher } from '../../../core/values/searchText';
import type { GeoPoint } from '../../../platform/position';
import { defaultMapLocation } from '../../../widgets/map/defaultMapLocation';
import { getUserLocation } from '../../../widgets/map/getUserLocation';
import { MapsHost } from '../../../widgets/map/MapsHost';
import type { MapSight } from '../../../widgets/map/MapView';
import { DOOR } from '../../../widgets/map/mapZoom';
import { type PlacePrediction, PlaceSearch } from './PlaceSearch';

/** Where something can be brought. */
export interface PickedLocation {
  /** By which the customer chose it, where that isn't its address. */
  name?: string;
  address: string;
  at: GeoPoint;
}

const PAUSE_MS = 400;

/** Finds one place: by a tap on the map, by its name, or where the customer is. */
export class AddressPicker {
  readonly point = signal(defaultMapLocation());
  readonly sight = signal<MapSight>({ at: this.point.peek(), zoom: DOOR });
  /** Of the search field. */
  readonly text = signal('');
  /** The place at `point`, once its address is known. */
  readonly picked = signal<PickedLocation | undefined>(undefined);
  readonly isLooking = signal(false);
  /** Nobody knows the address of what was chosen. */
  readonly isUnknown = signal(false);
  readonly suggestions = new Loaded(
    () => this.#search.suggest(this.text.peek()),
    () => translate('MARKETPLACE.FAILED_TO_LOAD_ADDRESS'),
  );
  /** What is typed isn't the place that is marked: the customer means another one. */
  readonly isAskedFor = computed(() => this.text.value.trim() !== '' && this.text.value !== this.#name.value);
  /** The only place that the typed name can mean. One that is called otherwise has to be tapped. */
  readonly proposal = computed(() => {
    const [place, another] = this.suggestions.value ?? [];
    if (!place || another || !this.isAskedFor.value) return undefined;
    return searchMatcher(this.text.value)(place.description) ? place : undefined;
  });
  readonly mayConfirm = computed(() => {
    const place = this.isAskedFor.value ? this.proposal.value : this.picked.value;
    return !this.isLooking.value && place !== undefined;
  });
  /** What the field calls the marked place. */
  readonly #name = signal('');
  readonly #maps: MapsHost;
  readonly #search: PlaceSearch;
  readonly #pause = new Debouncer(PAUSE_MS);
  #newest = 0;
  /** The customer has gone into the search field since the newest choice. */
  #isSearching = false;

  constructor(container: Container) {
    this.#maps = container.get(MapsHost);
    this.#search = container.get(PlaceSearch);
  }

  /** Whoever searches meanwhile no longer waits for it. */
  locateUser(): Promise<void> {
    return this.#choose((isNewest) => getUserLocation(() => isNewest() && !this.#isSearching));
  }

  pick(at: GeoPoint): Promise<void> {
    return this.#choose(async () => at);
  }

  /** What is about to be typed must not meet the address of a place that is found meanwhile. */
  beginSearch(): void {
    this.#isSearching = true;
  }

  /** While the name of a place is typed. */
  search(text: string): void {
    this.suggestions.forget();
    if (text) this.#pause.debounce(() => this.suggestions.load());
    else this.#pause.cancelDebounce();
  }

  /** The field keeps the name that was chosen; what is picked has the address of the spot, if it has one. */
  follow(place: PlacePrediction): Promise<void> {
    const name = nameOf(place);
    batch(() => {
      this.suggestions.forget();
      this.text.value = name;
      this.#name.value = name;
    });
    return this.#choose(() => this.#search.locate(place.placeId), place);
  }

  /** The place that the customer means; nothing when it can't be had after all. */
  async confirm(): Promise<PickedLocation | undefined> {
    const proposal = this.proposal.peek();
    if (proposal) await this.follow(proposal);
    return this.mayConfirm.peek() ? this.picked.peek() : undefined;
  }

  dispose(): void {
    this.#newest++;
    this.#pause.cancelDebounce();
  }

  /** Only the newest choice counts, however long an older one takes. */
  async #choose(
    find: (isNewest: () => boolean) => Promise<GeoPoint | undefined>,
    place?: PlacePrediction,
  ): Promise<void> {
    const name = place && nameOf(place);
    const choice = ++this.#newest;
    const isNewest = () => choice === this.#newest;
    this.#isSearching = false;
    this.isLooking.value = true;
    const at = await find(isNewest).catch((error) => debugLog('The place can’t be found', error));
    if (!isNewest()) return;
    const address = at ? await this.#mark(at) : undefined;
    if (!isNewest()) return;
    batch(() => {
      this.isLooking.value = false;
      // The phone doesn't know where it is: what was marked before stays.
      if (!at && !name) return;
      this.picked.value = at ? pickedLocation(at, address, place) : undefined;
      this.isUnknown.value = !this.picked.peek();
      this.#name.value = name ?? address ?? '';
      if (!this.#isSearching) this.text.value = this.#name.peek();
    });
  }

  /** Gives the address of the spot, if it has one. */
  #mark(at: GeoPoint): Promise<string | undefined> {
    batch(() => {
      this.point.value = at;
      this.sight.value = { at, zoom: DOOR };
      this.picked.value = undefined;
    });
    return this.#maps.addressFromCoordinates(at);
  }
}

/** Nothing where the spot has neither an address nor a name. */
function pickedLocation(at: GeoPoint, address?: string, place?: PlacePrediction): PickedLocation | undefined {
  if (address) return { name: place?.mainText, address, at };
  return place && { address: nameOf(place), at };
}

/** As the field shows it once it is chosen. */
export function nameOf({ mainText, secondaryText }: PlacePrediction): string {
  return [mainText, secondaryText].filter(Boolean).join(', ');
}
