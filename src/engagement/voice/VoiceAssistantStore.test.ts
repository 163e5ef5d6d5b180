import { beforeEach, expect, it, test, vi } from 'vitest';
import { MiniServices } from '../../catalogue/MiniServices';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { Container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { SettingsStore } from '../../core/SettingsStore';
import { listenToSpeech } from '../../platform/listenToSpeech';
import { speak } from '../../platform/speak';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { UnderstandingClient } from './UnderstandingClient';
import { VoiceAssistantStore } from './VoiceAssistantStore';

vi.mock('../../core/navigation/navigation', () => ({ openRoute: vi.fn() }));
vi.mock('../../platform/checkInternet', () => ({ checkInternet: async () => true }));
vi.mock('../../platform/listenToSpeech', () => ({ listenToSpeech: vi.fn() }));
vi.mock('../../platform/speak', () => ({ speak: vi.fn(), stopSpeaking: vi.fn() }));

const slot = (value: unknown, valueText = '', unit = '') => ({ value, valueText, unit, type: '' });
const intent = (name: string, more: object = {}) => ({ name, classifications: [], mapping: {}, ...more });

let backend: ReturnType<typeof fakeBackend>;
let close: ReturnType<typeof vi.fn<() => void>>;
let store: VoiceAssistantStore;

beforeEach(async () => {
  vi.clearAllMocks();
  const storeData = await signedInStore();
  const settings = new SettingsStore(storeData, 'fr');
  backend = fakeBackend({});
  const container = new Container();
  container.bind(SettingsStore, () => settings);
  container.bind(UnderstandingClient, () => new UnderstandingClient(backend.api, settings, storeData));
  const services = ['Frais', 'Internet'].map((id) => ({ id, translationKey: id }));
  container.bind(ServiceCatalogue, () => ({ forCustomer: () => services }) as unknown as ServiceCatalogue);
  container.bind(MiniServices, () => ({ all: [] }) as unknown as MiniServices);
  container.bind(Navigator, () => ({ isHeld: false }) as Navigator);
  close = vi.fn<() => void>();
  store = new VoiceAssistantStore(container, close);
});

const said = () => store.messages.value.map(({ content }) => content);

test.each([
  ['asks for what is missing', intent('sendmoney', { slot: 'to', answer: 'Who?' }), ['x', 'Who?'], []],
  ['answers', intent('talk', { answer: 'Hello' }), ['x', 'Hello'], []],
  [
    'looks for a service',
    intent('search', { mapping: { page: slot(null, 'frais') } }),
    ['x'],
    ['Frais', 'Internet'],
  ],
  ['proposes something when it is at a loss', intent('odd'), ['x'], ['Frais', 'Internet']],
  ['says so when it has not understood', { name: 'search' }, ['x', 'YONDOCB.NOT_UNDERSTOOD'], []],
])('%s', async (_case, answer, messages, proposals) => {
  backend.answers['/ai/guess'] = answer;
  await store.ask('x');
  expect([said(), store.proposals.value.map(({ id }) => id)]).toEqual([messages, proposals]);
  expect(vi.mocked(speak).mock.calls.map(([text]) => text)).toEqual(messages.slice(1));
  expect([close.mock.calls.length, store.activity.value]).toEqual([0, undefined]);
});

it('opens the page with its form filled, and lets nothing that was said become another field', async () => {
  backend.answers['/ai/guess'] = intent('sendmoney', {
    mapping: { to: slot('71000002&amount=900', '71'), 'a=b': slot(1), _bot: slot('false') },
  });
  await store.ask('x');
  expect(close).toHaveBeenCalled();
  expect(vi.mocked(openRoute).mock.calls[0]![0]).toBe(
    '/zmy/transfert/from-wallet/?to=71000002%26amount%3D900&to.text=71&a%3Db=1&_bot=true',
  );
});

it('goes on with an open question', async () => {
  backend.answers['/ai/guess'] = intent('buydata', { slot: 'amount', answer: '?', sessionId: 'S1' });
  await store.ask('data');
  await store.ask('1 GB');
  expect(backend.calls.map(({ query }) => query?.sessionId)).toEqual([undefined, 'S1']);
});

it('sends what it has heard, and nothing when it has heard nothing', async () => {
  backend.answers['/ai/guess'] = intent('talk', { answer: 'Hello' });
  const cancel = vi.fn();
  vi.mocked(listenToSpeech).mockReturnValue({ finish: vi.fn(), cancel });
  await store.start();
  const [, ears] = vi.mocked(listenToSpeech).mock.lastCall!;
  ears.onStart();
  expect(store.activity.value).toBe('listening');
  ears.onWords('hel');
  ears.onEnd('', false);
  expect([store.activity.value, said(), store.canListen.value]).toEqual([undefined, [], true]);

  store.listen();
  ears.onEnd('hello', false);
  await expect.poll(said).toEqual(['hello', 'Hello']);
  ears.onEnd('', true);
  expect(store.canListen.value).toBe(false);
  store.dispose();
  expect(cancel).toHaveBeenCalled();
});

it('leaves the microphone off for whoever has written before it was ready', async () => {
  backend.answers['/ai/guess'] = intent('talk', { answer: 'Hello' });
  await Promise.all([store.start(), store.ask('x')]);
  expect(listenToSpeech).not.toHaveBeenCalled();

  const cancel = vi.fn();
  vi.mocked(listenToSpeech).mockReturnValue({ finish: vi.fn(), cancel });
  store.listen();
  const asking = store.ask('y');
  const { onStart, onEnd } = vi.mocked(listenToSpeech).mock.lastCall![1];
  onStart();
  expect([cancel.mock.calls.length, store.activity.value]).toEqual([1, 'thinking']);
  // Only now the customer has told the browser that Yondo may not listen.
  onEnd('', true);
  expect(store.activity.value).toBe('thinking');
  await asking;
});
