import { beforeEach, expect, it, vi } from 'vitest';
import { Container } from '../../../core/Container';
import type { GeoPoint } from '../../../platform/position';
import { lateAnswer } from '../../../testing/lateAnswer';
import { getUserLocation } from '../../../widgets/map/getUserLocation';
import { MapsHost } from '../../../widgets/map/MapsHost';
import { AddressPicker } from './AddressPicker';

vi.mock('../../../widgets/map/getUserLocation');

const here = { lat: -24.1, lng: 25.1 };
const there = { lat: -24.2, lng: 25.2 };
const mall = {
  placeId: 'mall',
  description: 'Main Mall, Gaborone',
  mainText: 'Main Mall',
  secondaryText: 'Gaborone',
};

let picker: AddressPicker;
let answers: Record<string, unknown>;

beforeEach(() => {
  answers = {
    'maps/api/place/details/json': { result: { geometry: { location: { lat: 25, lng: 26 } } } },
  };
  const maps = {
    ask: async (path: string) => answers[path] ?? Promise.reject(new Error('No answer')),
    addressFromCoordinates: async ({ lat }: GeoPoint) => (lat ? `Street ${lat}` : undefined),
  } as unknown as MapsHost;
  picker = new AddressPicker(new Container().bind(MapsHost, () => maps));
});

it('confirms the last choice only, however late an earlier one is found', async () => {
  const position = lateAnswer<GeoPoint>();
  vi.mocked(getUserLocation).mockReturnValue(position.answer);
  const first = picker.locateUser();
  await picker.pick(there);
  position.send(here);
  await first;
  expect(picker.picked.value).toEqual({ address: 'Street -24.2', at: there });
  expect([picker.point.value, picker.isLooking.value]).toEqual([there, false]);
});

it('tells nobody that the phone is nowhere once another place is chosen, or the map is closed', async () => {
  const position = lateAnswer<GeoPoint>();
  vi.mocked(getUserLocation).mockReturnValue(position.answer);
  const isAwaited = () => vi.mocked(getUserLocation).mock.lastCall?.[0]?.();
  void picker.locateUser();
  expect(isAwaited()).toBe(true);
  await picker.pick(there);
  expect(isAwaited()).toBe(false);
  void picker.locateUser();
  picker.dispose();
  expect(isAwaited()).toBe(false);
});

it('leaves the search field to the customer while the phone finds out where it is', async () => {
  const position = lateAnswer<GeoPoint>();
  vi.mocked(getUserLocation).mockReturnValue(position.answer);
  const located = picker.locateUser();
  picker.beginSearch();
  picker.text.value = 'Main';
  position.send(here);
  await located;
  expect([picker.text.value, picker.point.value]).toEqual(['Main', here]);
});

it('keeps the name of a place in the field, and gives the address of the spot', async () => {
  await picker.follow(mall);
  expect(picker.text.value).toBe('Main Mall, Gaborone');
  expect(picker.picked.value).toEqual({
    name: 'Main Mall',
    address: 'Street 25',
    at: { lat: 25, lng: 26 },
  });
  // Where the spot has none, the name does.
  answers['maps/api/place/details/json'] = { result: { geometry: { location: { lat: 0, lng: 26 } } } };
  await picker.follow(mall);
  expect(picker.picked.value?.address).toBe('Main Mall, Gaborone');
});

it('confirms nothing where a spot has no address, or a place can’t be found', async () => {
  await picker.pick({ lat: 0, lng: 0 });
  expect([picker.picked.value, picker.isUnknown.value]).toEqual([undefined, true]);
  await picker.pick(there);
  answers = {};
  await picker.follow(mall);
  expect([picker.picked.value, picker.isUnknown.value]).toEqual([undefined, true]);
});

it('what is typed, and not the marked place, is confirmed: the only place of that name, else nothing yet', async () => {
  const prediction = (description: string) => ({ place_id: description, description });
  await picker.pick(there);
  const type = async (text: string, ...places: string[]) => {
    answers['maps/api/place/autocomplete/json'] = { predictions: places.map(prediction) };
    picker.text.value = text;
    picker.search(text);
    expect(picker.mayConfirm.value).toBe(false);
    await picker.suggestions.load();
  };
  await type('River', 'River Walk', 'Riverside');
  expect([picker.mayConfirm.value, await picker.confirm()]).toEqual([false, undefined]);
  // The service knows it by another name, too: the customer has to say that it is the one.
  await type('aéroport', 'Maun Airport');
  expect([picker.suggestions.value?.length, picker.mayConfirm.value]).toEqual([1, false]);
  await type('River W', 'River Walk');
  expect(picker.mayConfirm.value).toBe(true);
  expect(await picker.confirm()).toMatchObject({ name: 'River Walk', address: 'Street 25' });
});
