import { batch, computed, signal } from '@preact/signals';
import type { ApiClient } from '../../backend/ApiClient';
import { Loaded } from '../../backend/Loaded';
import { trackEvent } from '../../backend/tracking';
import { attempt } from '../../core/attempt';
import { debugLog } from '../../core/debugLog';
import { rememberPage } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { readRows } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { currentPosition, type GeoPoint } from '../../platform/position';
import { showChoiceDialog } from '../../widgets/dialogs/showChoiceDialog';
import { defaultMapLocation } from '../../widgets/map/defaultMapLocation';
import { explainNoPosition } from '../../widgets/map/explainNoPosition';
import { distanceKm } from '../../widgets/map/geoPoint';
import type { MapsHost } from '../../widgets/map/MapsHost';
import type { MapMarker, MapSight } from '../../widgets/map/MapView';
import { DOOR, TOWN } from '../../widgets/map/mapZoom';
import type { RouteDirections } from '../../widgets/map/readDirections';
import { whileAsking } from '../../widgets/wait/whileAsking';
import { type Agency, readAgency } from './Agency';

const PATIENCE_MS = 2000;
/** Phones are that wrong about where they are. */
const NEARBY_KM = 0.1;

/** The agencies around the customer, and the ways to them. */
export class AgenciesStore {
  readonly agencies = new Loaded(
    () => this.#loadAgencies(),
    () => translate('NEARBY_AGENCIES.IMPOSSIBLE_TO_SHOW_AGENCIES'),
  );
  readonly position = signal<GeoPoint | undefined>(undefined);
  /** The nearest first, or by name while nobody knows which those are. */
  readonly inOrder = computed(() => {
    const position = this.position.value;
    return this.agencies.value
      ?.slice()
      .sort((one, other) =>
        position
          ? distanceKm(position, one.at) - distanceKm(position, other.at)
          : one.name.localeCompare(other.name),
      );
  });
  readonly sight = signal<MapSight>({ at: defaultMapLocation(), zoom: TOWN });
  /** Chosen in the list. */
  readonly selected = signal<Agency | undefined>(undefined);
  /** By the agencies that they lead to. */
  readonly ways = signal<ReadonlyMap<Agency, RouteDirections>>(new Map());
  /** Whose way was asked for last: that one is drawn. */
  readonly target = signal<Agency | undefined>(undefined);

  readonly line = computed(() => this.target.value && this.ways.value.get(this.target.value)?.points);
  readonly markers = computed<readonly MapMarker[]>(() => {
    const agencies = this.agencies.value?.map((agency) => this.#markerOf(agency));
    return agencies ?? this.#ownMarker();
  });
  #isToldWhy = false;

  constructor(
    private readonly api: ApiClient,
    private readonly maps: MapsHost,
  ) {}

  async select(agency: Agency): Promise<void> {
    this.selected.value = agency;
    await this.findWayTo(agency);
  }

  async findWayTo(agency: Agency): Promise<void> {
    this.target.value = agency;
    this.sight.value = { at: agency.at, zoom: DOOR };
    const isAwaited = rememberPage();
    await (this.position.peek() ? this.#followCustomer() : this.#findPosition());
    const start = this.position.peek();
    const isWanted = isAwaited() && this.target.peek() === agency;
    if (!isWanted || this.ways.peek().has(agency)) return;
    if (!start) return this.#tellWhy();
    try {
      await whileAsking(() => this.#fetchWay(start, agency));
    } catch (error) {
      debugLog('There is no way to the agency', error);
      await showChoiceDialog({
        title: agency.name,
        message: translate('NEARBY_AGENCIES.NO_WAY'),
        actions: [{ label: translate('OK') }],
      });
    }
  }

  /** As the page opens, and at each tap on an agency while nobody knows it yet: the phone's time counts from there. */
  #findPosition(): Promise<void> {
    return attempt(async () => {
      const position = await currentPosition();
      this.position.value = position;
      if (!this.target.peek()) this.sight.value = { at: position, zoom: TOWN };
    });
  }

  /** Indoors a phone takes long to find itself, and customers may leave its question open. */
  async #loadAgencies(): Promise<readonly Agency[]> {
    const looking = this.#findPosition();
    try {
      const agencies = readRows(await this.api.getJson('/agencies'), readAgency);
      await inTime(looking, PATIENCE_MS);
      return agencies;
    } catch (error) {
      trackEvent('failed_show_agencies_list', { message: String(error) });
      throw error;
    }
  }

  /** Whoever keeps their position private isn't told at each tap what a way takes. */
  async #tellWhy(): Promise<void> {
    if (this.#isToldWhy) return;
    this.#isToldWhy = true;
    await explainNoPosition();
  }

  /** Customers go on with the page open: the ways from where they were lead them astray. */
  async #followCustomer(): Promise<void> {
    const before = this.position.peek();
    if (!before) return;
    try {
      const now = await inTime(currentPosition(), PATIENCE_MS);
      if (!now || distanceKm(before, now) < NEARBY_KM) return;
      batch(() => {
        this.position.value = now;
        this.ways.value = new Map();
      });
    } catch (error) {
      debugLog('The customer may have moved on', error);
    }
  }

  async #fetchWay(start: GeoPoint, agency: Agency): Promise<void> {
    const way = await this.maps.getDirections(start, agency.at);
    this.ways.value = new Map(this.ways.peek()).set(agency, way);
  }

  #markerOf(agency: Agency): MapMarker {
    const { id, at, name } = agency;
    const isNamed = agency === this.target.value;
    return { id, at, name, isNamed, onTap: () => this.findWayTo(agency) };
  }

  #ownMarker(): readonly MapMarker[] {
    const at = this.position.value;
    const name = translate('NEARBY_AGENCIES.MY_POSITION');
    return at ? [{ id: 'me', at, name, isNamed: true, color: 'var(--color-error)' }] : [];
  }
}
