import { configValue } from '../../backend/configValue';

/** The wallet that every money account has; the others are its sub-wallets. */
export function mainWalletCode(): string {
  return configValue('ZMY_PRINCIPAL_CODE', 'text', '12');
}
