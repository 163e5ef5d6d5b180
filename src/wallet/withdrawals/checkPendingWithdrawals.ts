import { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { hasNoZmyAccount } from '../accounts/account/hasNoZmyAccount';
import { readRows } from '../accounts/readRows';
import { TariffService } from '../accounts/tariffs/TariffService';
import { type PendingWithdrawal, readPendingWithdrawal } from './PendingWithdrawal';

/**
 * Asks the customer about a withdrawal that an agent has started: the one that a notification names, which the
 * customer waits for, else the first. Gives all that are pending.
 */
export async function checkPendingWithdrawals(notifiedId?: string): Promise<readonly PendingWithdrawal[]> {
  const { liveState } = container.get(StoreData);
  if (liveState.getLiveValue('clientBlockingState') === 'USER_BLOCKED') return [];
  const pending = notifiedId
    ? await whileWaiting(getPendingtransactions, translate('TRANSACTION_LOADING'))
    : await getPendingtransactions();
  const asked = notifiedId ? pending.find((each) => each.transactionId === notifiedId) : pending[0];
  if (asked) void offer(asked);
  return pending;
}

/** Never fails: without an answer there is nothing to agree to. */
export async function getPendingtransactions(): Promise<readonly PendingWithdrawal[]> {
  const { liveState } = container.get(StoreData);
  const isWanted = configValue('GET_PENDING_TRANSACTIONS', 'boolean', false);
  if (!isWanted || hasNoZmyAccount(container.get(StoreData))) return [];
  try {
    const rows = readRows(await container.get(ApiClient).getJson('/wallet-manager/pending-transactions'));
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

async function offer(withdrawal: PendingWithdrawal): Promise<void> {
  const { promptPendingWithdrawal } = await import('./promptPendingWithdrawal');
  await promptPendingWithdrawal(withdrawal);
}
