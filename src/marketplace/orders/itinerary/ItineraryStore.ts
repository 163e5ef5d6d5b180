import { batch, computed, signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { acceptedAnswer, isPlainNo } from '../../../backend/acceptedAnswer';
import { reasonOf } from '../../../backend/reasonOf';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { pathSegment } from '../../../core/values/pathSegment';
import { currentPosition, type GeoPoint, watchPosition } from '../../../platform/position';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { defaultMapLocation } from '../../../widgets/map/defaultMapLocation';
import { getUserLocation } from '../../../widgets/map/getUserLocation';
import { MapsHost } from '../../../widgets/map/MapsHost';
import type { MapMarker, MapSight } from '../../../widgets/map/MapView';
import { DOOR, TOWN, WAY } from '../../../widgets/map/mapZoom';
import { whileAsking } from '../../../widgets/wait/whileAsking';
import { PlaceSearch } from '../places/PlaceSearch';
import { type DeliveryOrder, readDeliveryOrder } from './DeliveryOrder';

const PATH = '/market/commande/get-by-num';

/** Agents drive, and take whatever road is the fastest. */
const ANY_ROAD = {
  mode: 'driving',
  avoidHighways: false,
  avoidFerries: false,
  avoidTolls: false,
  alternatives: false,
};

/** One order at a time on its way to a customer. */
export class ItineraryStore {
  readonly typedNumber = signal('');
  readonly order = signal<DeliveryOrder | undefined>(undefined);
  /** Where the agent was when the order was found, or set off: distances and ways begin there. */
  readonly source = signal<GeoPoint | undefined>(undefined);
  readonly position = signal<GeoPoint | undefined>(undefined);
  readonly destination = signal<GeoPoint | undefined>(undefined);
  readonly drivingTime = signal<string | undefined>(undefined);
  readonly line = signal<readonly GeoPoint[] | undefined>(undefined);
  readonly sight = signal<MapSight>({ at: defaultMapLocation(), zoom: TOWN });
  /** The agent drives, and the map follows. */
  readonly isTracking = signal(false);
  readonly markers = computed(() => this.#drawMarkers());
  #stopFollowing = () => {};

  constructor(private readonly container: Container) {}

  /** That of the order to find, without the blanks of a pasted one. */
  get number(): string {
    return this.typedNumber.value.trim();
  }

  /** The number in the field is that of the order shown. */
  get isFound(): boolean {
    return this.order.value !== undefined && this.order.value.number === this.number;
  }

  async locateAgent(): Promise<void> {
    const at = await getUserLocation();
    if (at) this.#startFrom(at);
  }

  async findCommand(): Promise<void> {
    const { number } = this;
    try {
      const ask = () => this.container.get(ApiClient).getJson(`${PATH}/${pathSegment(number)}`);
      const { data } = acceptedAnswer(await whileAsking(ask));
      this.#show(readDeliveryOrder(number, data));
    } catch (error) {
      const isMissing = isPlainNo(error);
      if (isMissing) this.#show(undefined);
      const fallback = isMissing
        ? 'MARKETPLACE.DELIVERY_ITINERARY.COMMAND_NOT_FOUND'
        : 'MARKETPLACE.DELIVERY_ITINERARY.ERROR_WHILE_GET_ORDER';
      await showErrorDialog(reasonOf(error, 'MARKETPLACE', fallback));
    }
  }

  /** The browser asks for the position by itself; whoever stops before the answer is not followed. */
  async startWay(): Promise<void> {
    this.isTracking.value = true;
    this.#stopFollowing = watchPosition((at) => {
      batch(() => {
        this.position.value = at;
        this.sight.value = { at, zoom: WAY };
      });
    });
    const order = this.order.peek();
    // Whoever had not let the phone tell is asked again.
    await this.locateAgent();
    if (!this.isTracking.peek() || order !== this.order.peek()) return;
    await Promise.all([this.#drawWay(), this.#learnTime()]);
  }

  stopWay(): void {
    this.#stopFollowing();
    this.isTracking.value = false;
  }

  dispose(): void {
    this.stopWay();
  }

  /** For the next order. */
  clear(): void {
    this.typedNumber.value = '';
    this.#show(undefined);
  }

  /** Nothing of the order before may stay on the map. */
  #show(order: DeliveryOrder | undefined): void {
    this.stopWay();
    batch(() => {
      this.order.value = order;
      this.source.value = undefined;
      this.destination.value = undefined;
      this.drivingTime.value = undefined;
      this.line.value = undefined;
    });
    if (order) void this.#locate(order);
  }

  async #locate(order: DeliveryOrder): Promise<void> {
    const departure = this.#locateDeparture(order);
    try {
      const at = order.at ?? (await this.container.get(PlaceSearch).find(order.address));
      if (!at || order !== this.order.peek()) return;
      this.destination.value = at;
      this.sight.value = { at, zoom: TOWN };
    } catch (error) {
      debugLog('The customer’s place stays unknown', error);
    }
    await departure;
    if (order !== this.order.peek()) return;
    if (!order.at) void this.#drawWay();
    await this.#learnTime();
  }

  /** The agent has driven since the last order. Where the phone can't tell, nothing is said before the way is asked for. */
  async #locateDeparture(order: DeliveryOrder): Promise<void> {
    try {
      const at = await currentPosition();
      if (order === this.order.peek()) this.#startFrom(at);
    } catch (error) {
      debugLog('The agent’s place stays unknown', error);
    }
  }

  #startFrom(at: GeoPoint): void {
    batch(() => {
      this.position.value = at;
      this.source.value = at;
      this.drivingTime.value = undefined;
      if (!this.destination.peek()) this.sight.value = { at, zoom: DOOR };
    });
  }

  async #learnTime(): Promise<void> {
    const [source, destination] = [this.source.peek(), this.destination.peek()];
    if (!source || !destination) return;
    const search = this.container.get(PlaceSearch);
    const time = await search
      .drivingTime(source, destination)
      .catch((error) => void debugLog('Nobody knows how long the way takes', error));
    const isStillSo = source === this.source.peek() && destination === this.destination.peek();
    if (isStillSo) this.drivingTime.value = time;
  }

  async #drawWay(): Promise<void> {
    const [order, source, destination] = [this.order.peek(), this.source.peek(), this.destination.peek()];
    if (!source || !destination) return;
    try {
      const maps = this.container.get(MapsHost);
      const { points } = await maps.getDirections(source, destination, ANY_ROAD);
      if (order === this.order.peek()) this.line.value = points;
    } catch (error) {
      debugLog('There is no way to the customer', error);
    }
  }

  #drawMarkers(): MapMarker[] {
    const markers: MapMarker[] = [];
    const [source, position, destination] = [this.source.value, this.position.value, this.destination.value];
    const CLIENT = this.order.value?.client ?? '';
    if (source) {
      const name = translate('MARKETPLACE.DELIVERY_ITINERARY.SOURCE_LOCATION');
      markers.push({ id: 'source', at: source, name, color: '#ff8000' });
    }
    if (position) {
      const name = translate('MARKETPLACE.DELIVERY_ITINERARY.MY_LOCATION');
      markers.push({ id: 'me', at: position, name, icon: 'delivery', color: 'var(--color-tertiary)' });
    }
    if (destination) {
      const name = translate('MARKETPLACE.DELIVERY_ITINERARY.DESTINATION_LOCATION', { params: { CLIENT } });
      markers.push({ id: 'customer', at: destination, name, icon: 'user', isNamed: true });
    }
    return markers;
  }
}
