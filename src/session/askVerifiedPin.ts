import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';
import { askPin } from './askPin';
import { findPinProblem } from './findPinProblem';

interface ProofOptions {
  message?: string;
  /** The fingerprint may stand in for typing. */
  allowsBiometrics?: boolean;
}

/** Asks until the back end accepts the PIN, and gives it as typed; null when the customer gives up. */
export async function askVerifiedPin(msisdn: string, options: ProofOptions = {}): Promise<string | null> {
  const pin = await askPin({ hideBiometrics: !options.allowsBiometrics, message: options.message });
  if (pin === null) return null;
  const problem = await findPinProblem(msisdn, pin);
  if (problem === null) return pin;
  return isWorthAnotherTry(msisdn) ? askVerifiedPin(msisdn, { ...options, message: problem }) : null;
}

/** The answer may have ended the session or told that the account is blocked; the app has then gone elsewhere. */
function isWorthAnotherTry(msisdn: string): boolean {
  const { data, liveState } = container.get(StoreData);
  return data.msisdn === msisdn && liveState.getLiveValue('clientBlockingState') !== 'USER_BLOCKED';
}
