/*
 * Runs a `DocumentStore` on a fake client that answers four bytes, with saving, sharing and the
 * toast replaced by spies. One test follows a document from the request to the finished file; the
 * other covers three states without usable bytes, in which nothing may be handed out.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { ApiClient } from '../../backend/ApiClient';
import { DocumentStore } from './DocumentStore';

/**
 * `vi.mock` is moved above the imports, so the spies that its factories use have to be made just
 * as early.
 */
const { saveFile, shareFiles, toast } = vi.hoisted(() => ({
  saveFile: vi.fn(),
  shareFiles: vi.fn(),
  toast: vi.fn(),
}));
vi.mock('../../platform/saveFile', () => ({ saveFile }));
vi.mock('../../platform/shareFiles', () => ({ shareFiles }));
vi.mock('../toasts/showSuccessToast', () => ({ showSuccessToast: toast }));

const postForBytes = vi.fn(async (_path: string, _body: unknown) => new Uint8Array([37, 80, 68, 70]));
const makeStore = (source: object) =>
  new DocumentStore({ postForBytes } as unknown as ApiClient, '71000001', source);

beforeEach(() => void vi.clearAllMocks());

it('asks for the document with what is known of it, and hands it out as a PDF', async () => {
  // `unit` is null and `pin` is not among the fields that are read, so neither is sent, while the
  // number 250 goes out as the text "250".
  const store = makeStore({
    service: 'BILL',
    amount: 250,
    unit: null,
    pin: '1234',
    transactionItems: [{}],
  });
  await store.bytes.load();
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
  // The `shareFiles` spy answers undefined rather than `saved`, so the one toast comes from
  // saving.
  expect(toast).toHaveBeenCalledOnce();
});

it.each([
  ['while it loads', undefined, () => new Promise<never>(() => {})],
  ['after a failure', 'FILE_VIEWER.ERROR', async () => Promise.reject(new Error('offline'))],
  ['of an empty answer', 'FILE_VIEWER.ERROR', async () => new Uint8Array()],
])('saves and shares nothing %s', async (_when, problem, answer) => {
  postForBytes.mockImplementationOnce(answer);
  const store = makeStore({ service: 'BILL' });
  const loading = store.bytes.load();
  // The first case never settles; waiting for it would hang the test.
  if (problem) await loading;
  expect(store.bytes.problem).toBe(problem);
  store.saveViewedPdf();
  await store.shareViewedPdf();
  expect([saveFile, shareFiles, toast].map((it) => it.mock.calls.length)).toEqual([0, 0, 0]);
});
