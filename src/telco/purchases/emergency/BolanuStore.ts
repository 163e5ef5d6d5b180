import { signal } from '@preact/signals';
import type { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import { reasonOf } from '../../../backend/reasonOf';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { inTime } from '../../../core/values/inTime';
import { parseKeyValueList } from '../../../core/values/parseKeyValueList';
import { stillCosts } from '../../../payment/amount/stillCosts';
import { leaveForm } from '../../../payment/leaveForm';
import { pay } from '../../../payment/pay';
import { fetchServicesByTag } from '../offers/ServiceNode';
import { type Loan, type LoanKind, readLoan } from './Loan';
import { loanPayment } from './loanPayment';

interface Eligibility {
  isEligible: boolean;
  mayBorrow: Readonly<Record<LoanKind, boolean>>;
  /** A word for why not. */
  reason?: string;
}

/** What the customer may borrow, airtime and data apart. */
export class BolanuStore {
  readonly kind = signal<LoanKind>('VOICE');
  readonly picked = signal<Loan | undefined>(undefined);
  readonly #eligibility = signal<Eligibility | undefined>(undefined);
  readonly #loans: Readonly<Record<LoanKind, Loaded<readonly Loan[]>>>;

  constructor(private readonly api: ApiClient) {
    const loansOf = (kind: LoanKind) =>
      new Loaded(
        async () => {
          const [nodes] = await Promise.all([
            fetchServicesByTag(this.api, `TELCO,BOLANU,SERVICE,${kind}`),
            this.#eligibility.peek() ?? inTime(this.#checkEligibility()),
          ]);
          return nodes.flatMap((node) => readLoan(node) ?? []);
        },
        (error) => reasonOf(error, '', 'BUY_FORFAIT_AND_DATA.OFFERS_FAILED'),
      );
    this.#loans = { VOICE: loansOf('VOICE'), DATA: loansOf('DATA') };
  }

  get loans(): Loaded<readonly Loan[]> {
    return this.#loans[this.kind.value];
  }

  /** Why the customer can't borrow this; nothing when that is possible. */
  get refusal(): string | undefined {
    const { isEligible, mayBorrow, reason } = this.#eligibility.value ?? ANYBODY;
    const kind = this.kind.value;
    if (isEligible && mayBorrow[kind]) return undefined;
    const key = `EMERGENCY.${kind}.${reason}`;
    const text = translate(key);
    return text === key ? translate('EMERGENCY.REFUSED') : text;
  }

  /** Where the customer's terms lie in the operator's configuration. */
  get termsKey(): string {
    const { isEligible } = this.#eligibility.value ?? ANYBODY;
    return isEligible ? `EMERGENCY_CONDITIONS_${this.kind.value}` : 'EMERGENCY_CONDITIONS';
  }

  /** What was picked of the other kind is off the screen: it must not be borrowed. */
  setKind(kind: LoanKind): void {
    this.kind.value = kind;
    this.picked.value = undefined;
    if (!this.loans.value?.length) void this.loans.load();
  }

  async borrow(): Promise<void> {
    const loan = this.picked.peek();
    if (!loan) return;
    const end = await pay({
      ...loanPayment(this.kind.peek(), loan),
      isAsAgreed: () => stillCosts(loan.total, () => this.#findOwed(loan), 'EMERGENCY.GONE'),
    });
    leaveForm(end, {
      empty: () => {
        this.picked.value = undefined;
        void this.#checkEligibility();
      },
    });
  }

  /** What it costs by now. It stays picked, as it is now, unless the answer comes after the customer has gone on. */
  async #findOwed({ node }: Loan): Promise<number | undefined> {
    await this.loans.load();
    const loan = this.loans.value?.find((each) => each.node.id === node.id);
    if (this.picked.peek()?.node.id === node.id) this.picked.value = loan;
    return loan?.total;
  }

  async #checkEligibility(): Promise<void> {
    try {
      this.#eligibility.value = readEligibility(
        await this.api.getJson('/bolanu/eligibility', { query: { type: 'ALL' } }),
      );
      // It may come late: what is no longer on the screen must not be borrowed.
      if (this.refusal) this.picked.value = undefined;
    } catch (error) {
      debugLog('Whether the customer may borrow is told when a loan is asked for', error);
    }
  }
}

const ANYBODY: Eligibility = { isEligible: true, mayBorrow: { VOICE: true, DATA: true } };

function readEligibility(answer: unknown): Eligibility {
  const { eligibility, typeEligibility, reason } = fieldsOf(answer);
  const { voice, data } = parseKeyValueList(textOf(typeEligibility));
  return {
    isEligible: eligibility !== 'NO',
    mayBorrow: { VOICE: voice !== 'NO', DATA: data !== 'NO' },
    reason: textOf(reason)?.split(':').at(-1),
  };
}
