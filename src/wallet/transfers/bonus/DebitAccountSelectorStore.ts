import { batch, computed, signal } from '@preact/signals';
import type { ApiClient } from '../../../backend/ApiClient';
import { configValue } from '../../../backend/configValue';
import { debugLog } from '../../../core/debugLog';
import type { DataMap, StoreData } from '../../../core/StoreData';
import { parseNumber } from '../../../core/values/tryParseNumber';
import { readRows } from '../../accounts/readRows';

export interface BonusSoldData {
  code: string;
  /** A text, or the key of one. */
  title: string;
  amount: number;
  disabled: boolean;
}

/** Which bonus pays. The choice is published as the live value "selectedBonusWallet". */
export class DebitAccountSelectorStore {
  readonly lines = signal<readonly BonusSoldData[]>([]);
  readonly selectedCode = signal<string | undefined>(undefined);
  readonly state = signal<'loading' | 'ready' | 'failed'>('loading');
  readonly isBlocked = computed(() => this.selectedCode.value === undefined);

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly amount: number,
  ) {}

  async loadBonusWallets(): Promise<void> {
    this.setBonusWalletChoice(undefined);
    const [onlyCode, ...others] = configValue('BONUS_WALLET_IDS', 'text', '6;197').split(';');
    if (onlyCode && !others.length) {
      this.setBonusWalletChoice(onlyCode);
      this.state.value = 'ready';
      return;
    }
    try {
      const lines = readRows(await this.api.getJson('/bonusState')).map((row) => this.#readLine(row));
      batch(() => {
        this.lines.value = lines;
        this.setBonusWalletChoice(lines.find((line) => !line.disabled)?.code);
        this.state.value = 'ready';
      });
    } catch (error) {
      debugLog('The bonuses could not be loaded', error);
      this.state.value = 'failed';
    }
  }

  setBonusWalletChoice(code: string | undefined): void {
    this.selectedCode.value = code;
    this.storeData.liveState.setLiveValue('selectedBonusWallet', code ?? null);
  }

  #readLine({ amount: text, code, title }: DataMap): BonusSoldData {
    if (typeof text !== 'string' || typeof code !== 'string') throw new TypeError('A bonus lacks its texts');
    const amount = parseNumber(text);
    return { code, title: String(title ?? ''), amount, disabled: amount === 0 || amount < this.amount };
  }
}
