// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { Loaded } from '../../backend/Loaded';
import { pay } from '../../payment/pay';
import { signedInStore } from '../../testing/signedInStore';
import type { PendingWithdrawal } from './PendingWithdrawal';
import { WithdrawalCards } from './WithdrawalCards';

vi.mock('../../payment/pay', () => ({ pay: vi.fn() }));
vi.mock('../../widgets/format/formatMoney', () => ({ formatMoney: String }));
vi.mock('../../widgets/contacts/numberText', () => ({ storedNumberText: String }));

test('a withdrawal that was paid out has no button any more, also where the list was read anew meanwhile', async () => {
  await signedInStore();
  const fetch = vi.fn(
    async (): Promise<readonly PendingWithdrawal[]> => [
      { transactionId: 'MP1', date: new Date(), initiator: '71000009', amount: 50, fee: 1 },
    ],
  );
  const list = new Loaded(fetch);
  await list.load();
  vi.mocked(pay).mockImplementationOnce(async () => {
    await list.load();
    fetch.mockReturnValueOnce(new Promise(() => {}));
    return 'sent';
  });
  const place = document.createElement('div');
  await act(() => render(<WithdrawalCards list={list} />, place));
  place.querySelector('button')?.click();
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledTimes(3));
  await vi.waitFor(() => expect(place.querySelector('button')).toBeNull());
});
