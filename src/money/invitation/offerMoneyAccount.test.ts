import { beforeEach, expect, it, vi } from 'vitest';
import { mayOpen } from '../../catalogue/openService';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { signedInStore } from '../../testing/signedInStore';
import { showAppDialog } from '../../widgets/dialogs/showAppDialog';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { offerMoneyAccount } from './offerMoneyAccount';

const { opened } = vi.hoisted(() => ({ opened: [] as string[] }));
vi.mock('../../core/navigation/navigation', () => ({
  openRoute: async (path: string) => void opened.push(path),
  goHome: async () => void opened.push('/home'),
}));
vi.mock('../../session/logout', () => ({ logout: async () => void opened.push('/welcome') }));
vi.mock('../../catalogue/openService', () => ({ mayOpen: vi.fn() }));
vi.mock('../../widgets/dialogs/showAppDialog', () => ({ showAppDialog: vi.fn() }));
vi.mock('../../widgets/sheets/showAppBottomSheet', () => ({ showAppBottomSheet: vi.fn() }));

type Invited = Parameters<typeof offerMoneyAccount>[0];

beforeEach(() => {
  opened.length = 0;
});

it.each([
  ['customer', 'opens an account', true, 'CQL', ['/home', '/account/zmy/self?action=som']],
  ['customer', 'goes on without one', false, 'CQL', []],
  ['customer', 'of another network may not', false, 'OTT', ['/welcome']],
  ['customer', 'finds the form closed, and goes on', true, 'CQL', [], 'closed'],
  ['stranger', 'takes the older form', true, 'CQL', ['/home', '/self-som?action=som']],
  ['stranger', 'goes on, too', false, 'OTT', []],
] as [Invited, string, boolean, string, string[], string?][])(
  'a %s %s',
  async (whom, _what, wantsOne, customerClass, pages, state = 'open') => {
    vi.mocked(showAppBottomSheet).mockResolvedValue(wantsOne);
    vi.mocked(showAppDialog).mockResolvedValue(wantsOne);
    vi.mocked(mayOpen).mockResolvedValue(state === 'open');
    const storeData = await signedInStore({ class: customerClass });
    container.bind(StoreData, () => storeData);
    expect(await offerMoneyAccount(whom)).toBe(pages.length > 0);
    await expect.poll(() => opened).toEqual(pages);
  },
);
