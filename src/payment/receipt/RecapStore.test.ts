import { expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { signedInStore } from '../../testing/signedInStore';
import { homeCorridor } from '../../widgets/contacts/corridors';
import { ReceiptPicture } from '../../widgets/receipt/ReceiptPicture';
import { receiptTargetOf } from '../receiver/Receiver';
import { RecapStore } from './RecapStore';

vi.mock('../../widgets/receipt/ReceiptPicture', () => ({ ReceiptPicture: vi.fn() }));

test.each([
  ['Thabo Moeti', 'Thabo Moeti, +267 71 00 00 02'],
  [undefined, '+267 71 00 00 02'],
])('a receipt that is sent names its receiver as the back end does: %s', async (ownerName, named) => {
  await signedInStore();
  const target = receiptTargetOf({ corridor: homeCorridor, msisdn: '71000002', name: 'Maman', ownerName });
  const { receipt } = new RecapStore(container, { title: 'Envoyé', amount: '5 P', target });
  const [sent] = vi.mocked(ReceiptPicture).mock.lastCall!;
  const receiverIn = ({ facts }: typeof receipt) => facts[0]?.value.replace(/\s/g, ' ');
  expect([receipt, sent].map(receiverIn)).toEqual(['Maman, +267 71 00 00 02', named]);
});

test.each([
  [0, 0],
  [-1, undefined],
  [undefined, undefined],
])('of a balance of %s a receipt tells %s', async (balance, told) => {
  await signedInStore();
  const target = { label: 'À', value: '71 00 00 02' };
  const recap = new RecapStore(container, {
    title: 'Envoyé',
    amount: 5,
    target,
    loadBalance: async () => balance,
  });
  await recap.loadBalance();
  expect(recap.balance.value).toBe(told);
});
