import { fetchRemoteConfig } from '../../../../backend/fetchRemoteConfig';
import { container } from '../../../../core/Container';
import { debugLog } from '../../../../core/debugLog';
import { StoreData } from '../../../../core/StoreData';
import { numberOf } from '../../../../core/values/fieldReaders';
import { parseKeyValueList } from '../../../../core/values/parseKeyValueList';
import { isWallet } from '../BankAccount';
import { BankRepository } from '../BankRepository';
import { type BankTransfer, bankEndOf, type Ends } from './BankTransfer';

const SETTING = 'B2W_CONFIGS';
const YES = /^(true|enabled|active|actif)$/i;

/** What a transfer costs: the operator's fixed charge, else what the bank asks for. */
export async function findCharge(
  ends: Ends,
  amount: number,
): Promise<Pick<BankTransfer, 'fees' | 'addsCharge'>> {
  const { withcharge, charge } = parseKeyValueList(await findSetting());
  return {
    fees: numberOf(charge) ?? (await askBank(ends, amount)),
    addsCharge: YES.test(String(withcharge)),
  };
}

/** Once known, it holds until the app is started anew. */
async function findSetting(): Promise<string | null | undefined> {
  const { liveState } = container.get(StoreData);
  const setting = liveState.getLiveValue<string>(SETTING) ?? (await fetchRemoteConfig(SETTING))?.value;
  liveState.putLiveValue(SETTING, setting);
  return setting;
}

async function askBank(ends: Ends, amount: number): Promise<number | undefined> {
  try {
    return await container.get(BankRepository).fetchBankFees(bankEndOf(ends), amount, isWallet(ends.to));
  } catch (error) {
    debugLog('Nobody knows what the bank takes', error);
    return undefined;
  }
}
