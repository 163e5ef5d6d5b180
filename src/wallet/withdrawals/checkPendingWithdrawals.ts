import { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { readRows } from '../../core/values/fieldReaders';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { hasNoZmyAccount } from '../accounts/account/hasNoZmyAccount';
import { TariffService } from '../accounts/tariffs/TariffService';
import { type PendingWithdrawal, readPendingWithdrawal } from './PendingWithdrawal';
import { timeLeft } from './timeLeft';

interface WithdrawalCheck {
  pending: readonly PendingWithdrawal[];
  /** The one that the customer is to be asked about. */
  due?: PendingWithdrawal;
}

/**
 * Looks for withdrawals that agents have started. The customer is asked about the one that a notification names, and
 * waits for it then, else about the first that has not expired.
 */
export async function checkPendingWithdrawals(notifiedId?: string): Promise<WithdrawalCheck> {
  const { liveState } = container.get(StoreData);
  if (liveState.getLiveValue('clientBlockingState') === 'USER_BLOCKED') return { pending: [] };
  const pending = notifiedId
    ? await whileWaiting(getPendingtransactions, translate('TRANSACTION_LOADING'))
    : await getPendingtransactions();
  const due = pending.find(({ transactionId, date }) =>
    notifiedId ? transactionId === notifiedId : timeLeft(date),
  );
  return { pending, due };
}

/** Never fails: without an answer there is nothing to agree to. */
export async function getPendingtransactions(): Promise<readonly PendingWithdrawal[]> {
  const { liveState } = container.get(StoreData);
  const isWanted = configValue('GET_PENDING_TRANSACTIONS', 'boolean', false);
  if (!isWanted || hasNoZmyAccount(container.get(StoreData))) return [];
  try {
    const answer = await container.get(ApiClient).getJson('/wallet-manager/pending-transactions');
    const rows = readRows(answer, (row) => row);
    const tariffs = container.get(TariffService);
    const read = await Promise.all(rows.map((row) => readPendingWithdrawal(row, tariffs)));
    const pending = read.filter((each) => each !== undefined);
    liveState.setLiveValue('pendingCashout', pending.length || null);
    return pending;
  } catch (error) {
    debugLog('The pending withdrawals could not be loaded', error);
    return [];
  }
}
