import { configValue } from '../../backend/configValue';
import { exchange } from '../../backend/exchange';
import { AppConfig } from '../../core/AppConfig';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { queryText } from '../../core/navigation/address';
import { SettingsStore } from '../../core/SettingsStore';
import { type Fields, fieldsOf, readRows } from '../../core/values/fieldReaders';
import type { GeoPoint } from '../../platform/position';
import { addressOfPlaces, readPlace } from './addressOfPlaces';
import { writeGeoPoint } from './geoPoint';
import { type RouteDirections, readDirections } from './readDirections';

const TIMEOUT_MS = 20_000;

/** The maps service, which is a host of its own. Its key travels in each address, so that no address is ever logged. */
export class MapsHost {
  static make(it: Container): MapsHost {
    return new MapsHost(it.get(AppConfig), it.get(SettingsStore));
  }

  constructor(
    private readonly config: AppConfig,
    private readonly settings: SettingsStore,
  ) {}

  /** Fails where there is no way by road. `rules` say which ways are wanted. */
  async getDirections(
    origin: GeoPoint,
    destination: GeoPoint,
    rules: Readonly<Record<string, unknown>> = {},
  ): Promise<RouteDirections> {
    const ends = { origin: writeGeoPoint(origin), destination: writeGeoPoint(destination) };
    return readDirections(await this.ask('maps/api/directions/json', { ...ends, ...rules }));
  }

  /** What people call a place; nothing where nobody knows. Never fails. */
  async addressFromCoordinates(point: GeoPoint): Promise<string | undefined> {
    try {
      const { places } = await this.ask('maps/api/place/at/json', { position: writeGeoPoint(point) });
      return addressOfPlaces(readRows(places, readPlace));
    } catch (error) {
      debugLog('The place has no address', error);
      return undefined;
    }
  }

  /** Fails for whatever is no answer to the question. */
  async ask(path: string, query: Readonly<Record<string, unknown>>): Promise<Fields> {
    const key = configValue('GMAP_API_KEY', 'text', '');
    const { status, data } = await exchange(
      {
        method: 'GET',
        url: `${this.config.address('maps.url')}/${path}?${queryText({ ...query, key })}`,
        timeoutMs: TIMEOUT_MS,
      },
      { 'Accept-Language': this.settings.currentLanguage },
    );
    const answer = fieldsOf(JSON.parse(new TextDecoder().decode(data)));
    if (status !== 200 || answer.error_message) throw new Error(`The maps service answered ${status}`);
    return answer;
  }
}
