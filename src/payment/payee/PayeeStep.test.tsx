// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { signedInStore } from '../../testing/signedInStore';
import { PayeeForm } from './PayeeForm';
import { PayeeStep } from './PayeeStep';

vi.mock('../../core/navigation/navigation', () => ({ rememberPage: () => () => true }));
vi.mock('../../widgets/favorites/FavoritesStrip', () => ({ FavoritesStrip: () => null }));

test('the amount is asked for once a payee is known, and not again when that is looked up anew', async () => {
  await signedInStore();
  const form = new PayeeForm({
    qrType: 'MERCHANT',
    mask: () => '00-00-00',
    check: async (code) => ({ code, name: 'Chez Neo' }),
  });
  const props = { label: 'Code', amountLabel: 'Montant', icon: 'phone', favoritesKey: 'K' } as const;
  await act(() => render(<PayeeStep form={form} {...props} />, document.body));
  // Joins the check that is still running, if there is one, and lets the effects run before the
  // focus is looked at.
  const isAnswered = () => act(async () => void (await form.payee.check()));
  act(() => form.payee.enter('123456'));
  await isAnswered();
  // The second input exists only because a code is there; without one the step leaves the amount
  // out.
  const [, amount] = document.querySelectorAll('input');
  expect(document.activeElement).toBe(amount);

  act(() => form.amountEntry.fill(50));
  amount?.blur();
  // Empties the payee but keeps code and amount. The payee thus becomes known a second time and
  // the focus effect runs again, where only the filled amount stops it from taking the focus.
  act(() => form.payee.checkAnew());
  await isAnswered();
  expect(form.payee.payee.value?.name).toBe('Chez Neo');
  expect(document.activeElement).toBe(document.body);
});
