import { beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { readConfigsFrom } from '../../backend/configValue';
import { container } from '../../core/Container';
import { openOutside } from '../../platform/openOutside';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { chooseUpdateSource, type UpdateSource } from './chooseUpdateSource';
import { goToStore } from './goToStore';

vi.mock('../../platform/openOutside', () => ({ openOutside: vi.fn(() => true) }));
vi.mock('../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('./chooseUpdateSource', () => ({ chooseUpdateSource: vi.fn() }));

const STORE = 'https://store.example/yondo';
const PACKAGE = 'https://corvane.example/yondo.apk';
const getJson = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  readConfigsFrom({ valueOf: (_key, kind) => (kind === 'boolean' ? true : undefined) as never });
  container.bind(ApiClient, () => ({ getJson }) as unknown as ApiClient);
});

it.each<[string, UpdateSource | undefined, string | undefined, unknown, string | undefined]>([
  ['the store', 'store', undefined, { message: STORE }, STORE],
  ['no store', 'store', undefined, {}, 'APK_INSTALLATION_FAILED'],
  ['a known package', 'package', PACKAGE, [], PACKAGE],
  ['a package to be asked for', 'package', undefined, [{ key: 'K', value: PACKAGE }], PACKAGE],
  [
    'a package that anybody could exchange',
    'package',
    'http://x.example/a.apk',
    [],
    'APP_BUNDLE_DOWNLOAD_LINK_NOT_FOUND',
  ],
  ['no choice', undefined, PACKAGE, [], undefined],
])('leads to %s', async (_case, source, link, answer, outcome) => {
  vi.mocked(chooseUpdateSource).mockResolvedValue(source);
  getJson.mockResolvedValue(answer);
  await goToStore(link);
  const told = [...vi.mocked(openOutside).mock.calls, ...vi.mocked(showErrorToast).mock.calls];
  expect(told).toEqual(outcome ? [[outcome]] : []);
});
