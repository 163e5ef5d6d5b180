import { beforeEach, expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { pause } from '../../core/values/pause';
import { BrowserJsonStore } from '../../platform/BrowserJsonStore';
import { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { fakeVault } from '../../testing/fakeVault';
import { signedInStore } from '../../testing/signedInStore';
import { anyPayment } from '../ends/anyPayment';
import { tellUnknown } from '../ends/tellUnknown';
import { NOTES, notePayment } from './notePayment';
import { tellLostPayments } from './tellLostPayments';

vi.mock('../ends/tellUnknown');

let notes: MemoryJsonStore;

beforeEach(async () => {
  vi.mocked(tellUnknown).mockClear();
  await signedInStore({ logged: true });
  notes = new MemoryJsonStore();
  container
    .bind(DeviceVault, () => fakeVault)
    .bind(BrowserJsonStore, () => notes as unknown as BrowserJsonStore);
});

const note = (id: string, text: string) => ({ id, msisdn: '71000001', payment: { sealed: true, text } });
const told = () => vi.mocked(tellUnknown).mock.calls.map(([{ name, text }]) => name || text);

test('a note that can’t be read any longer is told in general words, and keeps no other from being told', async () => {
  await notes.update(NOTES, () => [
    note('1', 'sealed with a lost key'),
    note('2', '{"name":"50 P › Lesedi","place":"OF_A_NEWER_RELEASE"}'),
    note('3', '{"name":"100 P › Thabo","place":"TRANSACTIONS"}'),
  ]);
  await tellLostPayments();
  expect(told()).toEqual(['PAYMENT.UNKNOWN.ANY', 'PAYMENT.UNKNOWN.ANY', '100 P › Thabo']);
  expect(await notes.read(NOTES)).toEqual([]);
});

test('what another tab takes care of is told here once that one is closed, between payments, and nothing waits for it', async () => {
  let closeOther = () => {};
  const isClosed = new Promise<void>((resolve) => {
    closeOther = resolve;
  });
  const request = async (name: string, { ifAvailable }: LockOptions, hold: (lock: unknown) => unknown) => {
    if (name !== 'payment 1') return hold({});
    if (ifAvailable) return hold(null);
    await isClosed;
    return hold({});
  };
  vi.stubGlobal('navigator', { locks: { request } });
  await notes.update(NOTES, () => [
    note('1', '{"name":"50 P › Lesedi"}'),
    note('2', '{"name":"100 P › Thabo"}'),
  ]);
  await tellLostPayments();
  expect(told()).toEqual(['100 P › Thabo']);
  isPaymentUnderWay.value = true;
  closeOther();
  await pause(10);
  expect(told()).toEqual(['100 P › Thabo']);
  isPaymentUnderWay.value = false;
  await vi.waitFor(() => expect(told()).toEqual(['100 P › Thabo', '50 P › Lesedi']));
  await vi.waitFor(async () => expect(await notes.read(NOTES)).toEqual([]));
  vi.unstubAllGlobals();
});

test('what is read slowly is not told in the middle of the next payment', async () => {
  await notes.update(NOTES, () => [note('1', '{"name":"100 P › Thabo"}')]);
  const unseal = vi.spyOn(fakeVault, 'unseal').mockImplementationOnce(async () => {
    isPaymentUnderWay.value = true;
    return JSON.stringify({ name: '100 P › Thabo' });
  });
  const isDone = tellLostPayments();
  await vi.waitFor(() => expect(unseal).toHaveBeenCalled());
  await pause(10);
  expect(told()).toEqual([]);
  isPaymentUnderWay.value = false;
  await isDone;
  expect(told()).toEqual(['100 P › Thabo']);
});

test('nothing is sent before a slow phone has noted it', async () => {
  const update = notes.update.bind(notes);
  vi.spyOn(notes, 'update').mockImplementationOnce(async (...change) => {
    await pause(700);
    return update(...change);
  });
  await notePayment(anyPayment());
  expect(await notes.read(NOTES)).toHaveLength(1);
});

test('what has been told counts as told at once, also while a slow phone still writes its note', async () => {
  const setItem = vi.fn();
  vi.stubGlobal('sessionStorage', { setItem });
  vi.stubGlobal('localStorage', { getItem: () => null });
  vi.spyOn(fakeVault, 'seal').mockImplementationOnce(() => new Promise(() => {}));
  const note = await notePayment(anyPayment());
  void note.end();
  expect(setItem).toHaveBeenCalledOnce();
  vi.unstubAllGlobals();
});

test('of two tabs that start together only the one in front tells', async () => {
  const other = new EventTarget();
  vi.stubGlobal('document', Object.assign(other, { visibilityState: 'hidden' }));
  await notes.update(NOTES, () => [note('1', '{"name":"100 P › Thabo"}')]);
  const isDone = tellLostPayments();
  await pause(10);
  expect(told()).toEqual([]);
  // The one in front has told it.
  await notes.update(NOTES, () => []);
  Object.assign(other, { visibilityState: 'visible' }).dispatchEvent(new Event('visibilitychange'));
  await isDone;
  expect(told()).toEqual([]);
  vi.unstubAllGlobals();
});

test('a browser that never says who takes care of a payment keeps nobody on its page', async () => {
  vi.stubGlobal('navigator', { locks: { request: () => new Promise(() => {}) } });
  const note = await notePayment(anyPayment());
  await note.end();
  expect(await notes.read(NOTES)).toEqual([]);
  vi.unstubAllGlobals();
});
