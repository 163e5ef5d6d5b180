// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { catalogueWith } from '../../testing/catalogueWith';
import { lateAnswer } from '../../testing/lateAnswer';
import { servicesOf } from '../services/builtInServices';
import { serviceName } from '../services/Service';
import { ServicesSection } from './ServicesSection';

// Vitest lifts this above the imports, so the code under test gets the mock as well, and each
// answer comes from the test.
vi.mock('../../backend/fetchRemoteConfig', () => ({ fetchRemoteConfig: vi.fn() }));

test('nothing changes places: the services wait for the operator’s first order, and keep what they began with', async () => {
  const { states } = await catalogueWith();
  const services = servicesOf('ZMY.SERVICES.CASHIN', 'ZMY.SERVICES.CASHOUT');
  const place = document.createElement('div');
  // Placeholders hold no button, so an empty list means that no real tile is drawn yet.
  const names = () => [...place.querySelectorAll('button')].map(({ textContent }) => textContent);
  const send = async (cashin: number) => {
    const value = JSON.stringify({ 'ZMY.SERVICES.CASHIN': { weight: cashin } });
    return { key: '', value, status: null };
  };

  // Held back until it is sent below, so that the first render happens without any table.
  const first = lateAnswer<Awaited<ReturnType<typeof fetchRemoteConfig>>>();
  vi.mocked(fetchRemoteConfig).mockReturnValueOnce(first.answer);
  await act(() => render(<ServicesSection services={services} menu="ZMY" />, place));
  expect(names()).toEqual([]);

  await act(async () => first.send(await send(5)));
  await vi.waitFor(() => expect(names()).toHaveLength(2));
  const shown = names();
  // A weight of 5 has moved CASHIN behind CASHOUT, the reverse of the order in which they were
  // passed.
  expect(shown).toEqual(services.map(serviceName).toReversed());

  // A weight of -5 speaks for CASHIN first, but the section keeps the table it took at the start.
  vi.mocked(fetchRemoteConfig).mockReturnValueOnce(send(-5));
  await act(async () => void (await states.loadServicesState()));
  expect(names()).toEqual(shown);
});
