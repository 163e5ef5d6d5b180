import { computed, signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { configValue } from '../../../backend/configValue';
import { isFixedLine } from '../../../backend/isFixedLine';
import { trackEvent } from '../../../backend/tracking';
import type { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { nationalNumber } from '../../../core/values/phoneNumber';
import { loadBalanceView } from '../../../money/telco/balanceView';
import type { TelcoBalance } from '../../../money/telco/TelcoBalance';
import { leaveForm } from '../../../payment/leaveForm';
import { pay } from '../../../payment/pay';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { type FibreInfo, fetchFibreInfo } from './FibreInfo';
import { fetchBoxBalances, fetchPrepaidMonths, type PrepaidMonths } from './fetchBox';
import { lookUp } from './lookUp';
import { prepaidMonthPayment } from './prepaidMonthPayment';

/** What was found: a box by its number, or a fibre line by its owner's login. */
export type HomeLine =
  | { kind: 'box'; number: string; balances: readonly TelcoBalance[]; prepaid?: PrepaidMonths }
  | { kind: 'fibre'; fibre: FibreInfo };

/** Looks up lines at home, and starts the months that were paid for a box in advance. */
export class ResidentialStore {
  readonly typed = signal('');
  readonly problem = signal<string | undefined>(undefined);
  readonly found = signal<HomeLine | undefined>(undefined);
  /** The switch that makes "continue" of the search. */
  readonly startsMonth = signal(false);
  /** Anything but digits may be a login. */
  readonly canSearch = computed(() => {
    const { entered } = this;
    return entered !== '' && (/\D/.test(entered) || isFixedLine(entered));
  });

  constructor(private readonly container: Container) {}

  /** A number as it is held everywhere, however it was typed; a login as it is. */
  get entered(): string {
    const text = this.typed.value.trim();
    return /^\+?[\d\s-]+$/.test(text) ? nationalNumber(text) : text;
  }

  /** Only boxes are looked up here: fibre has a page of its own. */
  get isBasic(): boolean {
    return configValue('BASIC_RESIDENTIAL_SEARCH', 'boolean', true);
  }

  /** Why there is no use in looking it up. */
  get mistake(): string | undefined {
    const mayBeLine = isFixedLine(this.entered) || !this.isBasic;
    return mayBeLine ? undefined : translate('SUIVI_CONSO_PAGE.WRONG_RESIDENTIAL_NUMBER');
  }

  /** What was found belongs to the line that stood in the field. */
  change(text: string): void {
    this.typed.value = text;
    this.problem.value = undefined;
    this.#forget();
  }

  async submit(): Promise<void> {
    if (this.startsMonth.peek()) await this.#startMonth();
    else await this.#search();
  }

  async #search(): Promise<void> {
    const { entered, isBasic } = this;
    this.#forget();
    this.problem.value = this.mistake;
    if (this.problem.value) return;
    if (isFixedLine(entered)) this.found.value = await lookUp(() => this.#findBox(entered, !isBasic));
    else this.found.value = await lookUp(() => this.#findFibre(entered));
  }

  async #findBox(number: string, hasPrepaid: boolean): Promise<HomeLine> {
    const api = this.container.get(ApiClient);
    const msisdn = this.container.get(StoreData).ownNumber;
    const [balances, prepaid] = await Promise.all([
      fetchBoxBalances(api, number),
      hasPrepaid ? fetchPrepaidMonths(api, msisdn, number) : undefined,
      loadBalanceView(),
    ]);
    if (balances.length) trackEvent('show_telco_broadband_consumption');
    return { kind: 'box', number, balances, prepaid };
  }

  async #findFibre(login: string): Promise<HomeLine> {
    const fibre = await fetchFibreInfo(this.container.get(ApiClient), login);
    trackEvent('show_optic_fiber_deadline');
    return { kind: 'fibre', fibre };
  }

  async #startMonth(): Promise<void> {
    const line = this.found.peek();
    if (line?.kind !== 'box' || !line.prepaid) return;
    const { number, prepaid } = line;
    const isAsAgreed = () => this.#hasStill(number, prepaid);
    const end = await pay({ ...prepaidMonthPayment(number, prepaid), isAsAgreed });
    // How many months are left has changed, or may have.
    leaveForm(end, { empty: () => this.#forget() });
  }

  /** Somebody at home may have started a month meanwhile, on another phone. */
  async #hasStill(number: string, { monthsLeft }: PrepaidMonths): Promise<boolean> {
    const api = this.container.get(ApiClient);
    const msisdn = this.container.get(StoreData).ownNumber;
    const prepaid = await whileWaiting(() => fetchPrepaidMonths(api, msisdn, number));
    if (prepaid?.monthsLeft === monthsLeft) return true;
    this.#forget();
    const reason = translate(prepaid ? 'QUIBO.MONTHS_CHANGED' : 'QUIBO.MONTHS_UNKNOWN');
    await showErrorDialog(`${reason}\n${translate('QUIBO.FAILED')}`);
    return false;
  }

  #forget(): void {
    this.found.value = undefined;
    this.startsMonth.value = false;
  }
}
