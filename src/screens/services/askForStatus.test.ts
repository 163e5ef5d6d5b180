import { expect, test, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { container } from '../../core/Container';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { StoreData } from '../../core/StoreData';
import { UserService } from '../../session/UserService';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { askForStatus } from './askForStatus';

vi.mock('../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));
vi.mock('../../platform/checkInternet', () => ({ checkInternet: async () => true }));

test('a failure that the customer has not asked about is told, but never over a payment', async () => {
  await signedInStore();
  const { api } = fakeBackend({ '/me': new ApiError('Pas de réponse.', 0) });
  container.bind(ApiClient, () => api).bind(UserService, (it) => new UserService(it.get(StoreData)));
  isPaymentUnderWay.value = true;
  await askForStatus();
  expect(showErrorToast).not.toHaveBeenCalled();

  isPaymentUnderWay.value = false;
  await askForStatus();
  expect(showErrorToast).toHaveBeenCalledExactlyOnceWith('Pas de réponse.');
});
