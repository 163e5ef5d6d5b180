import { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { isUserBlocked } from '../../backend/userBlock';
import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Kept } from '../../core/Kept';
import { Live } from '../../core/Live';
import { StoreData } from '../../core/StoreData';
import { readRows, textsOf } from '../../core/values/fieldReaders';
import { writtenInTime } from '../../core/writtenInTime';
import { TariffService } from '../../money/tariffs/TariffService';
import type { PaymentEnd } from '../../payment/Payment';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { type PendingWithdrawal, readPendingWithdrawal } from './PendingWithdrawal';
import { timeLeft } from './timeLeft';
import { withdrawalCount } from './withdrawalCount';

const answered = new Kept('answeredWithdrawals', textsOf);
/** In this run: a full phone stores none of them, and what it has stored before comes back with `learnAnswered`. */
const answeredNow = new Live('answeredNow', textsOf);
const leftOpen = new Live('openWithdrawals', textsOf);

/** The withdrawals that agents have started, and about which the customer is still to be asked. */
export async function checkPendingWithdrawals(): Promise<readonly PendingWithdrawal[]> {
  if (isUserBlocked(container.get(StoreData))) return [];
  const pending = await fetchPendingWithdrawals();
  if (pending.length) await learnAnswered();
  return pending.filter(isOpen);
}

/** The customer may have answered in another tab. */
async function learnAnswered(): Promise<void> {
  await attempt(() => writtenInTime(container.get(StoreData).takeSharedValues(new Set([answered.name]))));
}

/** The customer hasn't been asked about it yet, and there is still time to. */
export function isOpen({ transactionId, date }: PendingWithdrawal): boolean {
  return timeLeft(date) !== undefined && !wasAsked(transactionId);
}

export function wasAsked(transactionId: string): boolean {
  const storeData = container.get(StoreData);
  return [answered, answeredNow, leftOpen].flatMap((ids) => ids.in(storeData)).includes(transactionId);
}

/**
 * What has come of the question. After a yes or a no the customer finds it among the notifications, and isn't asked again;
 * one that was refused, or left at the PIN pad, is asked about once more after `askAnew`.
 */
export async function noteEnd(
  { transactionId }: PendingWithdrawal,
  end: PaymentEnd | 'ignored',
): Promise<void> {
  const storeData = container.get(StoreData);
  await learnAnswered();
  if (end === 'refused' || end === 'cancelled')
    leftOpen.set(storeData, [...leftOpen.in(storeData), transactionId]);
  else {
    answeredNow.set(storeData, [...answeredNow.in(storeData), transactionId]);
    await storeData.keepForCustomer(answered.as([...answered.in(storeData), transactionId].slice(-50)));
  }
}

/** The customer has just come back: what was left open may be asked about again. */
export function askAnew(): void {
  leftOpen.set(container.get(StoreData), null);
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

/** Whether the customer is asked about withdrawals at all. */
export function areWithdrawalsAsked(): boolean {
  const isWanted = configValue('GET_PENDING_TRANSACTIONS', 'boolean', false);
  return isWanted && !hasNoZmyAccount(container.get(StoreData));
}

/** All of them, for a page that lists them, or for whoever has asked about one. */
export async function fetchPendingWithdrawals(): Promise<readonly PendingWithdrawal[]> {
  const storeData = container.get(StoreData);
  if (!areWithdrawalsAsked()) return [];
  const { ownNumber } = storeData;
  const answer = await container.get(ApiClient).getJson('/wallet-manager/pending-transactions');
  const rows = readRows(answer, (row) => row);
  const tariffs = container.get(TariffService);
  const read = await Promise.all(rows.map((row) => readPendingWithdrawal(row, tariffs)));
  const pending = read.filter((each) => each !== undefined);
  // The prices may have taken longer than the customer stayed.
  if (ownNumber !== storeData.ownNumber) return [];
  withdrawalCount.set(storeData, pending.length || null);
  return pending;
}
