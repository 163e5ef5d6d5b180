import { beforeEach, expect, it, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { fakeBackend } from '../../testing/fakeBackend';
import { lateAnswer } from '../../testing/lateAnswer';
import { JackpotRepository } from './JackpotRepository';
import { WeekendWin } from './WeekendWin';

const { question, win, problem } = vi.hoisted(() => ({
  question: vi.fn(async (_text: string) => true),
  win: vi.fn(async (_text: string) => true),
  problem: vi.fn(async (_text: string) => false),
}));
vi.mock('../../widgets/dialogs/showAppDialog', () => ({ showAppDialog: question }));
vi.mock('../../widgets/dialogs/showSuccessDialog', () => ({ showSuccessDialog: win }));
vi.mock('../../widgets/dialogs/showErrorDialog', () => ({ showErrorDialog: problem }));
vi.mock('../../core/values/pause', () => ({ pause: async () => {} }));
beforeEach(() => void vi.clearAllMocks());

const wheel = (...texts: string[]) => ({
  code: 'W',
  data: JSON.stringify(
    texts.map((text) => ({ color: '#f00', text, messages: { fr: { win: `Gagné : ${text}` } } })),
  ),
});
const refused = new ApiError('CODE:PLAYED;MESSAGE:Déjà joué.', 400, 'PLAYED');
const offline = new ApiError('Pas de connexion', 0);

async function open(more: Record<string, unknown> = {}, linkedCode?: string) {
  const backend = fakeBackend({
    '/jackpot/available': { message: 'AVAILABLE' },
    '/jackpot/codes': [{ token: 'AB-1' }, { token: 'AB-2' }],
    '/jackpot/data': wheel('Rien'),
    '/jackpot/AB1/check': { jackPotData: wheel('5 P', '1 Go'), targetGiftIndex: 0 },
    '/jackpot/AB2/check': { jackPotData: wheel('5 P', '1 Go'), targetGiftIndex: 1 },
    ...more,
  });
  const isInSight = vi.fn(() => true);
  const languages = { currentLanguage: 'en', defaultLanguage: 'fr' };
  const game = new WeekendWin(new JackpotRepository(backend.api), languages, isInSight);
  await game.start(linkedCode);
  const spin = vi.fn(async () => {});
  const played = () => backend.calls.flatMap(({ body }) => (body ? [body] : []));
  return { game, spin, played, isInSight, ...backend };
}

it('plays one code after the other, each once, and the linked one first', async () => {
  const { game, spin, played } = await open({}, 'AB1');
  expect(game.gifts.value.map(({ text }) => text)).toEqual(['5 P', '1 Go']);
  await Promise.all([game.play(spin), game.play(spin)]);
  expect(spin.mock.calls).toEqual([[0, 2]]);
  expect(win.mock.lastCall?.[0]).toBe('Gagné : 5 P');
  await game.play(spin);
  expect([played(), spin.mock.lastCall]).toEqual([
    [{ code: 'AB1' }, { code: 'AB2' }],
    [1, 2],
  ]);
  expect(game.mayPlay.value).toBe(false);
});

it.each<[string, unknown, string]>([
  ['a code that is refused', refused, 'Déjà joué.'],
  ['a lost connection', offline, 'Pas de connexion'],
  ['no prize', { jackPotData: wheel('5 P'), targetGiftIndex: null }, 'WEEKEND_WIN.CHECK_FAILED'],
  [
    'a prize that is not on the wheel',
    { jackPotData: wheel('5 P'), targetGiftIndex: 1 },
    'WEEKEND_WIN.CHECK_FAILED',
  ],
])('does not spin for %s', async (_what, answer, reason) => {
  const { game, spin, played } = await open({ '/jackpot/AB2/check': answer });
  await game.play(spin);
  expect(problem.mock.lastCall?.[0]).toBe(reason);
  expect([spin.mock.calls, played(), game.mayPlay.value]).toEqual([[], [], true]);
});

it.each<[string, unknown, string | undefined]>([
  ['was used up all the same', refused, undefined],
  ['is still good', { jackPotData: wheel('5 P', '1 Go'), targetGiftIndex: 1 }, 'WEEKEND_WIN.NOT_BOOKED'],
  ['is anybody’s guess', offline, 'WEEKEND_WIN.UNKNOWN'],
])('after a lost answer the win holds only if the code %s', async (_what, answer, doubt) => {
  const { game, spin, answers } = await open();
  answers['/jackpot/AB2/consume'] = () => {
    answers['/jackpot/AB2/check'] = answer;
    throw offline;
  };
  await game.play(spin);
  expect([win.mock.calls.length, problem.mock.lastCall?.[0]]).toEqual([doubt ? 0 : 1, doubt]);
  expect(game.tickets.value).toHaveLength(doubt ? 2 : 1);
});

it.each<[string, unknown]>([
  ['refuses the code', refused],
  ['says no with status 200', { status: '400', message: 'Déjà joué.' }],
])('tells no win where somebody else was faster: the back end %s', async (_how, answer) => {
  const { game, spin, answers } = await open({ '/jackpot/AB2/consume': answer });
  answers['/jackpot/codes'] = [{ token: 'AB-1' }];
  await game.play(spin);
  expect([win.mock.calls.length, problem.mock.lastCall?.[0]]).toEqual([0, 'Déjà joué.']);
  await expect.poll(() => game.tickets.value).toHaveLength(1);
});

it('uses up nothing for who declines, or goes on to another page, and says nothing there', async () => {
  const { game, spin, played, isInSight, answers } = await open();
  question.mockResolvedValueOnce(false);
  await game.play(spin);
  expect(spin).not.toHaveBeenCalled();
  await game.play(async () => isInSight.mockReturnValue(false));
  expect([played(), win.mock.calls.length]).toEqual([[], 0]);
  question.mockClear();
  await game.play(spin);
  answers['/jackpot/AB2/check'] = refused;
  await game.play(spin);
  expect([question.mock.calls, problem.mock.calls, spin.mock.calls]).toEqual([[], [], []]);
});

it('keeps the wheel of a code when the default one comes late', async () => {
  const { answer, send } = lateAnswer();
  const check = () => {
    setTimeout(() => send(wheel('Rien')));
    return { jackPotData: wheel('5 P', '1 Go'), targetGiftIndex: 0 };
  };
  const { game } = await open({ '/jackpot/data': () => answer, '/jackpot/AB1/check': check }, 'AB1');
  expect(game.gifts.value).toHaveLength(2);
});
