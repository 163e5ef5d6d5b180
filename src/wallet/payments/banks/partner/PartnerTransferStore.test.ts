import { signal } from '@preact/signals';
import { expect, test, vi } from 'vitest';
import { Container } from '../../../../core/Container';
import { TariffService } from '../../../../money/tariffs/TariffService';
import { pay } from '../../../../payment/pay';
import { moneyPayer } from '../../../../testing/moneyPayer';
import { setOperatorValues } from '../../../../testing/operatorValues';
import { signedInStore } from '../../../../testing/signedInStore';
import { PartnerTransferStore } from './PartnerTransferStore';

vi.mock('../../../../payment/pay', () => ({ pay: vi.fn(async () => 'sent') }));

test('an answer that the operator’s late list lacks is not sent: it has to be given anew', async () => {
  await signedInStore();
  const tariffs = { tariffs: signal({}), priceOf: async () => 5 };
  const store = new PartnerTransferStore(
    new Container().bind(TariffService, () => tariffs as unknown as TariffService),
  );
  store.pick({ key: 'K', value: '4011', name: 'Loyer' });
  await store.goOn();
  store.amountEntry.fill(100);
  store.sourceOfFunds.value = 'Savings';
  store.purposeOfFunds.value = 'Rental';
  setOperatorValues({ SOURCE_OF_FUNDS: '[{"value":"Salary","label":"My pay"}]' });
  expect(store.continueDisabled.value).toBe(true);
  await store.goOn();
  expect(pay).not.toHaveBeenCalled();

  store.sourceOfFunds.value = 'Salary';
  await store.goOn();
  const [payment] = vi.mocked(pay).mock.lastCall!;
  expect(payment.order(moneyPayer).body).toMatchObject({
    amount: '100',
    fees: '5',
    sourceOfFounds: 'Salary',
    purposeOfFounds: 'Rental',
  });
});
