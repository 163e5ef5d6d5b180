import { beforeEach, expect, it, vi } from 'vitest';
import type { ApiClient } from '../../backend/ApiClient';
import { DocumentStore } from './DocumentStore';

const { saveFile, shareFiles, toast } = vi.hoisted(() => ({
  saveFile: vi.fn(),
  shareFiles: vi.fn(),
  toast: vi.fn(),
}));
vi.mock('../../platform/saveFile', () => ({ saveFile }));
vi.mock('../../platform/shareFiles', () => ({ shareFiles }));
vi.mock('../toasts/showSuccessToast', () => ({ showSuccessToast: toast }));

const postForBytes = vi.fn(async (_path: string, _body: unknown) => new Uint8Array([37, 80, 68, 70]));
const makeStore = () => new DocumentStore({ postForBytes } as unknown as ApiClient, '71000001');

beforeEach(() => void vi.clearAllMocks());

it('asks for the document with what is known of it, and hands it out as a PDF', async () => {
  const store = makeStore();
  await store.loadDocumentFile({
    service: 'BILL',
    amount: 250,
    unit: null,
    pin: '1234',
    transactionItems: [{}],
  });
  expect(postForBytes.mock.calls).toEqual([
    ['/download-invoice', { service: 'BILL', msisdn: '71000001', amount: '250', transactionItems: [{}] }],
  ]);
  store.saveViewedPdf();
  await store.shareViewedPdf();
  const [file] = saveFile.mock.calls[0] as [File];
  expect([file.name, file.type, file.size]).toEqual([
    expect.stringMatching(/^\d{13}\.pdf$/),
    'application/pdf',
    4,
  ]);
  expect(shareFiles).toHaveBeenCalledOnce();
  expect(toast).toHaveBeenCalledOnce();
});

it.each([
  ['while it loads', undefined, () => new Promise<never>(() => {})],
  ['after a failure', null, async () => Promise.reject(new Error('offline'))],
  ['of an empty answer', null, async () => new Uint8Array()],
])('saves and shares nothing %s', async (_when, bytes, answer) => {
  postForBytes.mockImplementationOnce(answer);
  const store = makeStore();
  const loading = store.loadDocumentFile({ service: 'BILL' });
  if (bytes === null) await loading;
  expect(store.bytes.value).toBe(bytes);
  store.saveViewedPdf();
  await store.shareViewedPdf();
  expect([saveFile, shareFiles, toast].map((it) => it.mock.calls.length)).toEqual([0, 0, 0]);
});
