import { beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { readConfigsFrom } from '../../backend/configValue';
import { container } from '../../core/Container';
import { takeRelease } from '../../platform/release';
import { restartApp } from '../../platform/restartApp';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { goToStore } from './goToStore';
import { showUpdateLinks } from './showUpdateLinks';

vi.mock('../../platform/release', () => ({ takeRelease: vi.fn() }));
vi.mock('../../platform/restartApp');
vi.mock('../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('./showUpdateLinks', () => ({ showUpdateLinks: vi.fn() }));

const STORE = 'https://store.example/yondo';
const PACKAGE = 'https://corvane.example/yondo.apk';
const answers: Record<string, unknown> = {};
let isManual: boolean;

beforeEach(() => {
  vi.clearAllMocks();
  vi.mocked(takeRelease).mockResolvedValue(false);
  answers['/common/go-to-store'] = { message: STORE };
  answers['/configs'] = [{ key: 'APP_BUNDLE_DOWNLOAD_LINK', value: PACKAGE }];
  isManual = true;
  readConfigsFrom({ valueOf: (_key, kind) => (kind === 'boolean' ? isManual : undefined) as never });
  container.bind(ApiClient, () => ({ getJson: async (path: string) => answers[path] }) as ApiClient);
});

it('starts the app anew with the release that its own host has', async () => {
  vi.mocked(takeRelease).mockResolvedValue(true);
  await goToStore(PACKAGE);
  expect(restartApp).toHaveBeenCalledOnce();
  expect(showUpdateLinks).not.toHaveBeenCalled();
});

it('offers no shop for a release that is out but did not come', async () => {
  vi.mocked(takeRelease).mockRejectedValue(new Error('offline'));
  await goToStore();
  expect(showErrorToast).toHaveBeenCalledWith('APK_INSTALLATION_FAILED');
  expect(showUpdateLinks).not.toHaveBeenCalled();
  expect(restartApp).not.toHaveBeenCalled();
});

it.each<[string, () => unknown, string | undefined, object | undefined]>([
  ['both places', () => {}, undefined, { store: STORE, package: PACKAGE }],
  ['a link that is known already', () => {}, `${PACKAGE}?2`, { store: STORE, package: `${PACKAGE}?2` }],
  [
    'the store alone, where customers may not choose',
    () => {
      isManual = false;
    },
    PACKAGE,
    { store: STORE },
  ],
  ['no package that anybody could exchange', () => {}, 'http://x.example/a.apk', { store: STORE }],
  [
    'no link that runs a script',
    () => {
      answers['/common/go-to-store'] = { message: 'javascript:alert(1)' };
    },
    PACKAGE,
    { package: PACKAGE },
  ],
  [
    'an apology where there is no link',
    () => {
      answers['/common/go-to-store'] = null;
      answers['/configs'] = [];
    },
    undefined,
    undefined,
  ],
])('shows %s', async (_what, change, link, links) => {
  change();
  await goToStore(link);
  expect(vi.mocked(showUpdateLinks).mock.calls).toEqual(links ? [[links]] : []);
  expect(showErrorToast).toHaveBeenCalledTimes(links ? 0 : 1);
});
