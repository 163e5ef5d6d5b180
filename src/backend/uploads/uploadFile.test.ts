/*
 * Checks which address and headers uploadFile hands to its two senders. Both are mocked, so
 * nothing is sent.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { AppInfoService } from '../../platform/AppInfoService';
import { uploadBase64, uploadMultipart } from './senders';
import { uploadFile } from './uploadFile';

vi.mock('./senders');
// The content type is here to be dropped: uploadFile deletes it from the session's headers before
// it adds those of the upload.
vi.mock('../buildRequestHeaders', () => ({
  buildRequestHeaders: () => ({ Authorization: 'Bearer 1', 'Content-Type': 'application/json' }),
}));

const file = new File([], 'a.txt');

beforeEach(() => {
  container.bind(AppConfig, () => new AppConfig({ baseUrl: 'https://corvane.example', apiUrl: '/api' }));
  container.bind(AppInfoService, () => ({ loadAppInfo: async () => ({}) }) as unknown as AppInfoService);
  container.bind(StoreData, () => ({}) as StoreData);
});

// With and without a leading slash, a path must give the same address with a single slash after
// the host.
it.each([
  ['https://files.example/new', false, 'https://files.example/new'],
  ['files/new', true, 'https://corvane.example/files/new'],
  ['/files/new', false, 'https://corvane.example/files/new'],
])('sends to %s, as a form: %s', async (target, asForm, url) => {
  await uploadFile(target, { file, fieldName: 'photo', asForm });
  expect(asForm ? uploadMultipart : uploadBase64).toHaveBeenLastCalledWith(url, expect.anything());
});

it('tells only the operator’s own back end who sends', async () => {
  const headers = { 'X-Album': '7' };
  await uploadFile('files/new', { file, fieldName: 'photo', headers });
  await uploadFile('https://files.example/new', { file, fieldName: 'photo', headers });
  // The address cases above call the same mock, so only the last two calls count here.
  const sent = vi
    .mocked(uploadBase64)
    .mock.calls.slice(-2)
    .map(([, upload]) => [...new Headers(upload.headers)]);
  // Headers gives its names in small letters and sorted, hence this spelling and order.
  expect(sent).toEqual([
    [
      ['authorization', 'Bearer 1'],
      ['x-album', '7'],
    ],
    [['x-album', '7']],
  ]);
});
