import { ApiClient } from '../../../backend/ApiClient';
import { Remembered } from '../../../backend/Remembered';
import { reasonOf } from '../../../backend/reasonOf';
import type { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { fieldsOf, numberOf, readRows } from '../../../core/values/fieldReaders';
import { type Bank, type BankAccount, readBank, readBankAccount } from './BankAccount';

export const BANK_PATH = '/wallet-manager/bank';

const STORED_AS = 'bankAccounts';

/** What partner banks offer, and what the customer holds there. */
export class BankRepository {
  static make(it: Container): BankRepository {
    return new BankRepository(it.get(ApiClient), it.get(StoreData));
  }

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
  ) {}

  /** At once those of the last visit. */
  bankAccounts(): Remembered<readonly BankAccount[]> {
    return new Remembered(
      {
        fetch: () => this.#fetchAccounts(),
        read: (answer) => readRows(answer, readBankAccount),
        storedAs: STORED_AS,
        explain: (error) => reasonOf(error, 'FINANCIAL_SERVICES', 'FINANCIAL_SERVICES.GET_TRANSACTION_ERROR'),
      },
      this.storeData,
    );
  }

  /** The banks whose accounts can be linked. */
  async listBankOptions(): Promise<Bank[]> {
    return readRows(await this.#ask('options', { userType: 'OTHERS' }), readBank);
  }

  /** What a bank takes for a transfer. Fails when nobody can tell. */
  async fetchBankFees({ name, bank }: BankAccount, amount: number, isToWallet: boolean): Promise<number> {
    const answer = await this.#ask('fees', {
      // Banks understand whole amounts only.
      amount: String(Math.trunc(amount)),
      bankId: bank.id,
      alias: name,
      action: isToWallet ? 'recharge' : 'decharge',
    });
    const fees = numberOf(fieldsOf(answer).fees);
    if (fees === undefined) throw new TypeError('The answer names no fee');
    return fees;
  }

  /** Banks that are away answer as if there were no accounts: the known ones stay. */
  async #fetchAccounts(): Promise<unknown> {
    const answer = await this.#ask('banks-with-accounts');
    return Array.isArray(answer) && !answer.length ? (this.storeData.data[STORED_AS] ?? answer) : answer;
  }

  #ask(question: string, details: object = {}): Promise<unknown> {
    return this.api.postJson(`${BANK_PATH}/${question}`, { msisdn: this.storeData.ownNumber, ...details });
  }
}
