import { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { readRows, textsOf } from '../../core/values/fieldReaders';
import { TariffService } from '../../money/tariffs/TariffService';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { type PendingWithdrawal, readPendingWithdrawal } from './PendingWithdrawal';
import { timeLeft } from './timeLeft';

const ANSWERED = 'answeredWithdrawals';

/** The withdrawals that agents have started, and about which the customer is still to be asked. */
export async function checkPendingWithdrawals(): Promise<readonly PendingWithdrawal[]> {
  const { liveState } = container.get(StoreData);
  if (liveState.getLiveValue('clientBlockingState') === 'USER_BLOCKED') return [];
  return (await getPendingtransactions()).filter(isOpen);
}

/** Nobody has said yes or no to it, and there is still time to. */
export function isOpen({ transactionId, date }: PendingWithdrawal): boolean {
  return timeLeft(date) !== undefined && !answeredIds().includes(transactionId);
}

/** From now on the customer finds it among the notifications, and isn't asked about it again. */
export async function noteAnswer({ transactionId }: PendingWithdrawal): Promise<void> {
  await container
    .get(StoreData)
    .keepForCustomer({ [ANSWERED]: [...answeredIds(), transactionId].slice(-50) });
}

function answeredIds(): readonly string[] {
  return textsOf(container.get(StoreData).data[ANSWERED]);
}

/** Never fails: without an answer there is nothing to ask the customer about. */
export async function getPendingtransactions(): Promise<readonly PendingWithdrawal[]> {
  try {
    return await fetchPendingWithdrawals();
  } catch (error) {
    debugLog('The pending withdrawals could not be loaded', error);
    return [];
  }
}

/** All of them, for a page that lists them, or for whoever has asked about one. */
export async function fetchPendingWithdrawals(): Promise<readonly PendingWithdrawal[]> {
  const storeData = container.get(StoreData);
  const isWanted = configValue('GET_PENDING_TRANSACTIONS', 'boolean', false);
  if (!isWanted || hasNoZmyAccount(storeData)) return [];
  const answer = await container.get(ApiClient).getJson('/wallet-manager/pending-transactions');
  const rows = readRows(answer, (row) => row);
  const tariffs = container.get(TariffService);
  const read = await Promise.all(rows.map((row) => readPendingWithdrawal(row, tariffs)));
  const pending = read.filter((each) => each !== undefined);
  storeData.liveState.setLiveValue('pendingCashout', pending.length || null);
  return pending;
}
