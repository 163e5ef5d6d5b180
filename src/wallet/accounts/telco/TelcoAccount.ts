import { ApiClient } from '../../../backend/ApiClient';
import { configValue } from '../../../backend/configValue';
import { fetchConfigs, fetchRemoteConfig } from '../../../backend/fetchRemoteConfig';
import { trackEvent } from '../../../backend/tracking';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { StoreData } from '../../../core/StoreData';
import { serverNow } from '../../../core/serverTime';
import { translate } from '../../../core/translations/translate';
import { dateOf } from '../../../core/values/dateOf';
import { type Fields, isRecord, numberOf, readRows, textOf } from '../../../core/values/fieldReaders';
import { balanceFromAccountJson, readWeight, type TelcoBalance } from './TelcoBalance';

export interface AccountState {
  main: TelcoBalance;
  /** All that the line holds, in the back end's order. */
  wallets: readonly TelcoBalance[];
  emergencyCredit: string;
  accountType: string;
}

interface AccountStateOptions {
  /** Asks for the details that the consumption page shows. */
  forConso?: boolean;
  mainCode?: string;
}

/** The keys under which the consumption pages find the operator's names and groups of balances. */
const VIEW_CONFIGS = {
  TELCO_ACCOUNTS_NAME_MAP: 'accesResNameMap',
  TELCO_ACCOUNTS_CODE_TAGS_MAP: 'balanceViewControler',
  TELCO_ACCOUNTS_TYPE_MAP: 'accountTypeMap',
} as const;
const BOX_PATTERN = 'BOX_MSISDN_REGEXP';

/** The phone line's own account: airtime, data, voice and bonuses. */
export class TelcoAccount {
  static make(it: Container): TelcoAccount {
    return new TelcoAccount(it.get(ApiClient), it.get(StoreData));
  }

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
  ) {}

  /** The main balance as last known. Whoever reads it while drawing is drawn again when it changes. */
  get mainBalance(): TelcoBalance | undefined {
    return this.storeData.liveState.getLiveValue<TelcoBalance | null>('telcoBalance') ?? undefined;
  }

  async fetchAccountState(options: AccountStateOptions = {}): Promise<AccountState> {
    const { forConso, mainCode = configValue('TELCO_PRINCIPAL_CODE', 'text', '0') } = options;
    const answer = await this.api.getJson('/accountState', { query: { forConso } });
    if (!isRecord(answer)) throw new TypeError('The account state is no record');
    const accounts = readRows(answer.sousComptesZte, (row) => row);
    return {
      main: readMainBalance(answer, accounts, mainCode),
      wallets: accounts.flatMap((entry) => balanceFromAccountJson(entry) ?? []),
      emergencyCredit: textOf(answer.emergencyCredit) ?? '0',
      accountType: textOf(answer.accountType) ?? '',
    };
  }

  /** After a payment: gives the main balance as it is now, or nothing when nobody can tell. */
  async refreshMainBalance(): Promise<number | undefined> {
    const { msisdn } = this.storeData.data;
    try {
      const { main } = await this.fetchAccountState();
      if (msisdn === this.storeData.data.msisdn) this.holdMainBalance(main);
      return numberOf(main.balance);
    } catch (error) {
      debugLog('The airtime stays as it was', error);
      return undefined;
    }
  }

  /** Brings the main balance up to date. The last known one stays when that fails. */
  async loadTelcoBalance(): Promise<boolean> {
    const { liveState } = this.storeData;
    liveState.setLiveValue('telcoBalance', liveState.getLiveValue('cachedTelcoMainBalance'));
    try {
      const { main } = await this.fetchAccountState();
      this.holdMainBalance(main);
      trackEvent('show_telco_balance');
      return true;
    } catch (error) {
      debugLog('The telco balance stays as it was', error);
      trackEvent('show_telco_balance', { message: String(error) });
      return false;
    }
  }

  holdMainBalance(main: TelcoBalance): void {
    this.storeData.liveState.setLiveValue('telcoBalance', main);
    this.storeData.liveState.setLiveValue('cachedTelcoMainBalance', main);
  }

  /** Publishes how the operator names and groups the balances. What can't be read stays as it was. */
  async loadBalanceViewConfig(): Promise<void> {
    const entries = await fetchConfigs([...Object.keys(VIEW_CONFIGS), BOX_PATTERN]);
    const publish = (configKey: string, liveKey: string, read: (value: string) => unknown) => {
      const value = entries.get(configKey)?.value;
      if (!value) return;
      try {
        this.storeData.liveState.setLiveValue(liveKey, read(value));
      } catch (error) {
        debugLog(`${configKey} can't be read`, error);
      }
    };
    for (const [configKey, liveKey] of Object.entries(VIEW_CONFIGS)) publish(configKey, liveKey, JSON.parse);
    publish(BOX_PATTERN, 'boxMsisdnRegexp', (value) => new RegExp(value));
  }

  /** Whether the customer may see the consumption of each application. */
  async checkSelunaState(): Promise<boolean> {
    const entry = await fetchRemoteConfig('SELUNA_STATE');
    return ['true', 'enabled'].includes(entry?.value?.toLowerCase() ?? '');
  }
}

function readMainBalance(answer: Fields, accounts: readonly Fields[], code: string): TelcoBalance {
  const entry = accounts.find((account) => textOf(account.accesResCode) === code);
  const expiration = (textOf(entry?.expDate) ?? '').replaceAll(' ', 'T');
  return {
    ballId: textOf(entry?.ballId) ?? '',
    balance: textOf(entry?.balance ?? answer.mainBalanceRi),
    code,
    expiration,
    type: translate('TELCO_MAIN_BALANCE', { fallbackKey: textOf(entry?.acctResName) }),
    unit: 'MONEY',
    expired: expiration !== '' && isOver(expiration),
    icon: 'wallet',
    weight: readWeight(entry?.weight),
  };
}

function isOver(expiration: string): boolean {
  const end = dateOf(expiration);
  if (!end) throw new RangeError(`No date: ${expiration}`);
  return end.getTime() < serverNow();
}
