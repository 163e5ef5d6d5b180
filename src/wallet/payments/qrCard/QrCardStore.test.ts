import { expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { askVerifiedPin } from '../../../session/pin/askVerifiedPin';
import { fakeBackend } from '../../../testing/fakeBackend';
import { signedInStore } from '../../../testing/signedInStore';
import { QrCardStore } from './QrCardStore';

vi.mock('../../../session/pin/askVerifiedPin');
vi.mock('../../../core/navigation/navigation', () => ({ rememberTop: () => () => true }));

test('a card that can’t be had is never made up, and comes as soon as it can', async () => {
  await signedInStore();
  const { api, answers } = fakeBackend({ '/userId': new Error('offline') });
  container.bind(ApiClient, () => api);
  const card = new QrCardStore(container);
  const look = async () => {
    await card.start();
    card.stop();
    return [card.isMissing.value, card.text.value?.split('|')[0]];
  };
  expect(await look()).toEqual([true, undefined]);
  answers['/userId'] = { code: 'C1', extraData: '{"key":"k"}' };
  expect(await look()).toEqual([false, 'C1']);
  answers['/userId'] = new Error('offline');
  expect(await look()).toEqual([false, 'C1']);
});

test('the PIN opens the card until it goes out of sight', async () => {
  const { liveState } = await signedInStore();
  liveState.setLiveValue('hideCard', true);
  const card = new QrCardStore(container);
  for (const [pin, isHidden] of [
    [null, true],
    ['2468', false],
  ] as const) {
    vi.mocked(askVerifiedPin).mockResolvedValue(pin);
    await card.reveal();
    expect(card.isHidden).toBe(isHidden);
  }
  card.stop();
  expect(card.isHidden).toBe(true);
});
