import { expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { BrowserJsonStore } from '../../platform/BrowserJsonStore';
import { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { fakeVault } from '../../testing/fakeVault';
import { signedInStore } from '../../testing/signedInStore';
import { tellUnknown } from '../ends/tellUnknown';
import { NOTES } from './notePayment';
import { tellLostPayments } from './tellLostPayments';

vi.mock('../ends/tellUnknown');

test('a note that can’t be read any longer is told in general words, and keeps no other from being told', async () => {
  await signedInStore({ logged: true });
  const notes = new MemoryJsonStore();
  container
    .bind(DeviceVault, () => fakeVault)
    .bind(BrowserJsonStore, () => notes as unknown as BrowserJsonStore);
  const note = (id: string, text: string) => ({ id, msisdn: '71000001', payment: { sealed: true, text } });
  await notes.update(NOTES, () => [
    note('1', 'sealed with a lost key'),
    note('2', '{"name":"100 P › Thabo"}'),
  ]);

  await tellLostPayments();
  const told = vi.mocked(tellUnknown).mock.calls.map(([{ name, text }]) => name || text);
  expect(told).toEqual(['PAYMENT.UNKNOWN.ANY', '100 P › Thabo']);
  expect(await notes.read(NOTES)).toEqual([]);
});
