import { type Context, Hono } from 'hono';
import { MAPS_KEY } from '../operator/appSettings';
import { drawTile } from './drawTile';
import { findWay, packLine } from './findWay';
import { describePlace, findPlaces, placeId, placeIn } from './places';
import { cornerOf, type LatLng, pointOf, ROADS } from './streets';

const METRES_PER_MINUTE = 450;

/** Stands in for the maps service, with a made-up city that goes on for ever. */
export function mapsHost(): Hono {
  const router = new Hono();

  router.get('/tiles/:zoom/:x/:file', (c) => {
    const { zoom, x, file } = c.req.param();
    const drawing = drawTile(Number(zoom), Number(x), Number.parseInt(file, 10));
    return c.body(drawing, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' });
  });

  router.use('/maps/*', async (c, next) => {
    if (c.req.query('key') === MAPS_KEY) return next();
    return c.json({ status: 'REQUEST_DENIED', error_message: 'This key is not valid.' });
  });

  router.get('/maps/api/directions/json', (c) => {
    const [from, to] = ['origin', 'destination'].map((name) => readLatLng(c.req.query(name)));
    if (!from || !to) return c.json({ status: 'NOT_FOUND', routes: [] });
    const { points, metres } = findWay(from, to);
    const [lats, lngs] = [points.map(({ lat }) => lat), points.map(({ lng }) => lng)];
    const leg = { distance: { text: distanceText(c, metres) }, duration: { text: durationText(metres) } };
    return c.json({
      status: 'OK',
      routes: [
        {
          bounds: {
            northeast: { lat: Math.max(...lats), lng: Math.max(...lngs) },
            southwest: { lat: Math.min(...lats), lng: Math.min(...lngs) },
          },
          legs: [leg],
          overview_polyline: { points: packLine(points) },
        },
      ],
    });
  });

  router.get('/maps/api/place/at/json', (c) => {
    const place = readLatLng(c.req.query('position'));
    return c.json({ status: 'OK', places: place ? [describe(place)] : [] });
  });

  router.get('/maps/api/place/autocomplete/json', (c) =>
    c.json({
      status: 'OK',
      predictions: findPlaces(c.req.query('input') ?? '').map((place) => ({
        description: describePlace(place),
        place_id: placeId(place),
        structured_formatting: { main_text: place.name, secondary_text: `${place.town}, Botswana` },
      })),
    }),
  );

  router.get('/maps/api/place/details/json', (c) => {
    const location = readLatLng(c.req.query('place_id'));
    return c.json(location ? { status: 'OK', result: { geometry: { location } } } : { status: 'NOT_FOUND' });
  });

  router.get('/maps/api/place/findplacefromtext/json', (c) => {
    const place = placeIn(c.req.query('input') ?? '');
    return c.json({ status: 'OK', candidates: place ? [{ place_id: placeId(place) }] : [] });
  });

  router.get('/maps/api/distancematrix/json', (c) => {
    const [from, to] = ['origins', 'destinations'].map((name) => readLatLng(c.req.query(name)));
    if (!from || !to) return c.json({ status: 'INVALID_REQUEST', rows: [] });
    const duration = { text: durationText(findWay(from, to).metres) };
    return c.json({ status: 'OK', rows: [{ elements: [{ status: 'OK', duration }] }] });
  });

  return router;
}

function readLatLng(text = ''): LatLng | undefined {
  const [lat = Number.NaN, lng = Number.NaN] = text.split(',').map(Number);
  return Number.isFinite(lat) && Number.isFinite(lng) ? { lat, lng } : undefined;
}

function describe(place: LatLng): Record<string, string> {
  const [column, row] = cornerOf(pointOf(place));
  const road = ROADS[Math.round(row) % ROADS.length];
  return {
    street: `${Math.round((column % 10) * 20) + 1} ${road}`,
    subLocality: `Block ${(Math.floor(column) % 9) + 1}`,
    locality: 'Gaborone',
    subAdministrativeArea: 'South-East',
    country: 'Botswana',
    isoCountryCode: 'BW',
  };
}

function distanceText(c: Context, metres: number): string {
  const kilometres = (metres / 1000).toFixed(1);
  return `${c.req.header('accept-language')?.startsWith('en') ? kilometres : kilometres.replace('.', ',')} km`;
}

function durationText(metres: number): string {
  const minutes = Math.max(Math.round(metres / METRES_PER_MINUTE), 1);
  return minutes < 60 ? `${minutes} min` : `${Math.floor(minutes / 60)} h ${minutes % 60} min`;
}
