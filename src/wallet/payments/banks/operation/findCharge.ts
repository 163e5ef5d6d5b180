import { container } from '../../../../core/Container';
import { debugLog } from '../../../../core/debugLog';
import { numberOf } from '../../../../core/values/fieldReaders';
import { inTime } from '../../../../core/values/inTime';
import { parseKeyValueList } from '../../../../core/values/parseKeyValueList';
import { isWallet } from '../BankAccount';
import { BankRepository } from '../BankRepository';
import { type BankTransfer, bankEndOf, type Ends } from './BankTransfer';
import { loadChargeSetting } from './loadChargeSetting';

/** For a setting that has been on its way since the amount was asked for. */
const SETTING_PATIENCE_MS = 2000;
const BANK_PATIENCE_MS = 4000;
const YES = /^(true|enabled|active|actif)$/i;

/** What a transfer costs: the operator's fixed charge, else what the bank asks for. */
export async function findCharge(
  ends: Ends,
  amount: number,
): Promise<Pick<BankTransfer, 'fees' | 'addsCharge'>> {
  const { withcharge, charge } = parseKeyValueList(await inTime(loadChargeSetting(), SETTING_PATIENCE_MS));
  return {
    fees: numberOf(charge) ?? (await askBank(ends, amount)),
    addsCharge: YES.test(String(withcharge)),
  };
}

async function askBank(ends: Ends, amount: number): Promise<number | undefined> {
  try {
    const fees = container.get(BankRepository).fetchBankFees(bankEndOf(ends), amount, isWallet(ends.to));
    return await inTime(fees, BANK_PATIENCE_MS);
  } catch (error) {
    debugLog('Nobody knows what the bank takes', error);
    return undefined;
  }
}
