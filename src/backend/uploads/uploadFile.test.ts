import { expect, it, vi } from 'vitest';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { uploadBase64, uploadMultipart } from './senders';
import { uploadFile } from './uploadFile';

vi.mock('./senders');

it.each([
  ['https://files.example/new', false, 'https://files.example/new'],
  ['files/new', true, 'https://corvane.example/files/new'],
  ['/files/new', false, 'https://corvane.example/files/new'],
])('sends to %s, as a form: %s', async (target, asForm, url) => {
  container.bind(AppConfig, () => new AppConfig({ baseUrl: 'https://corvane.example', apiUrl: '/api' }));
  await uploadFile(target, { file: new File([], 'a.txt'), fieldName: 'photo', asForm });
  expect(asForm ? uploadMultipart : uploadBase64).toHaveBeenLastCalledWith(url, expect.anything());
});
