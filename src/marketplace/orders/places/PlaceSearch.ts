import type { Container } from '../../../core/Container';
import { type Fields, fieldsOf, numberOf, readRows, textOf } from '../../../core/values/fieldReaders';
import type { GeoPoint } from '../../../platform/position';
import { geoPoint, writeGeoPoint } from '../../../widgets/map/geoPoint';
import { MapsHost } from '../../../widgets/map/MapsHost';

/** A place that the maps service proposes. */
export interface PlacePrediction {
  placeId: string;
  description: string;
  /** The place itself, and where it is. */
  mainText: string;
  secondaryText: string;
}

/** Finds places by what people call them. */
export class PlaceSearch {
  static make(it: Container): PlaceSearch {
    return new PlaceSearch(it.get(MapsHost));
  }

  constructor(private readonly maps: MapsHost) {}

  /** For what begins to be typed. The service also knows places by other names than their own. */
  async suggest(text: string): Promise<readonly PlacePrediction[]> {
    const answer = await this.maps.ask('maps/api/place/autocomplete/json', {
      input: text,
      components: 'country:bw',
    });
    return readRows(answer.predictions, readPrediction);
  }

  async locate(placeId: string): Promise<GeoPoint> {
    const answer = await this.maps.ask('maps/api/place/details/json', {
      place_id: placeId,
      fields: 'geometry',
    });
    const { lat, lng } = fieldsOf(fieldsOf(fieldsOf(answer.result).geometry).location);
    const [latitude, longitude] = [numberOf(lat), numberOf(lng)];
    if (latitude === undefined || longitude === undefined) throw new TypeError('The place lies nowhere');
    return geoPoint(latitude, longitude);
  }

  /** The place that an address speaks of; nothing when the service knows none. */
  async find(address: string): Promise<GeoPoint | undefined> {
    const { candidates } = await this.maps.ask('maps/api/place/findplacefromtext/json', {
      input: address.toLowerCase(),
      inputtype: 'textquery',
      fields: 'place_id',
    });
    const [placeId] = readRows(candidates, ({ place_id }) => textOf(place_id));
    return placeId ? this.locate(placeId) : undefined;
  }

  /** How long a car takes, in the service's own words. */
  async drivingTime(origin: GeoPoint, destination: GeoPoint): Promise<string | undefined> {
    const { rows } = await this.maps.ask('maps/api/distancematrix/json', {
      units: 'imperial',
      origins: writeGeoPoint(origin),
      destinations: writeGeoPoint(destination),
    });
    const [row] = readRows(rows, ({ elements }) => readRows(elements, ({ duration }) => fieldsOf(duration)));
    return textOf(row?.[0]?.text);
  }
}

function readPrediction(row: Fields): PlacePrediction | undefined {
  const placeId = textOf(row.place_id);
  const description = textOf(row.description);
  if (!placeId || !description) return undefined;
  const { main_text, secondary_text } = fieldsOf(row.structured_formatting);
  return {
    placeId,
    description,
    mainText: textOf(main_text) ?? description,
    secondaryText: textOf(secondary_text) ?? '',
  };
}
