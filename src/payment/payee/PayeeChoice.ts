import { batch, computed, signal } from '@preact/signals';
import { loadOnTap } from '../../backend/loadOnTap';
import { debugLog } from '../../core/debugLog';
import { openRoute, rememberPage } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { inTime } from '../../core/values/inTime';
import { payeeCode } from '../../core/values/payeeCode';
import { plainCode } from '../../core/values/plainCode';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import type { FavoriteItem } from '../../widgets/favorites/FavoriteItem';
import { type EditRule, groupByMask, maskEdit, openMask, roomIn } from '../../widgets/fields/inputMask';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import type { Payee } from './Payee';
import { explainScan, type QrType, resolveQr } from './resolveQr';

export interface PayeeRules {
  qrType: QrType;
  /** How the field groups the digits of a code: "00-00-00". */
  mask: () => string;
  /** Finds out about a typed code; without it nobody does. */
  check?: (code: string) => Promise<Payee>;
  /** Another code takes the place of one that was there: what was meant for that one goes with it. */
  onChange: () => void;
}

/** Shorter codes are still being typed. */
const SHORTEST_CODE = 6;
/** Many a trader's code is a phone number, however short the operator's mask is. */
const PHONE_LENGTH = 8;
/** Somebody waits at the till. */
const PATIENCE_MS = 4000;

/** Who is paid by a code: typed, scanned or kept from the last time. `PayeeStep` shows it. */
export class PayeeChoice {
  /** As the field shows it: "12-34-56". */
  readonly text = signal('');
  readonly code = computed(() => plainCode(this.text.value));
  /** Nothing while nobody has found out about the code. */
  readonly payee = signal<Payee | undefined>(undefined);
  readonly isSearching = signal(false);
  readonly isScanning = signal(false);
  /** Told beneath the field. What is scanned, kept, linked or known may be longer than anything that customers type. */
  readonly problem = computed(() => {
    const room = Math.max(roomIn(this.rules.mask()), PHONE_LENGTH);
    const isTooLong = this.#isTyped.value && !this.payee.value && this.code.value.length > room;
    return isTooLong ? translate('PAYEE.TOO_LONG', { params: { MAX: room } }) : undefined;
  });
  readonly #isTyped = signal(false);
  #newestQuestion = 0;
  #checking: Promise<boolean> | undefined;
  /** A trader's longer number may begin like the code of a shop: no page opens while it is typed. */
  #isBeingTyped = false;
  #givenName: string | undefined;

  constructor(readonly rules: PayeeRules) {}

  /** What the field shows of what is typed or pasted: all digits, since without its last ones a code is somebody else's. */
  readonly edit: EditRule = (before, after) => {
    const code = payeeCode(after.text);
    const edited = code === plainCode(after.text) ? after : { text: code, caret: code.length };
    return maskEdit(openMask(this.rules.mask()), before, edited);
  };

  /** The field has changed. With its last digit it is time to find out whose code it is. */
  type(): void {
    this.#forget();
    this.#isTyped.value = true;
    this.#isBeingTyped = true;
    this.rules.onChange();
    if (this.code.peek().length === roomIn(this.rules.mask())) void this.#checkOnce();
  }

  /** `name` is what the customer calls it. It shows only where the back end doesn't say otherwise. */
  enter(code: string, name?: string): void {
    this.#fill(code, name);
    void this.check();
  }

  /** It is checked like a typed one: since it was kept, somebody else may have got the code that is paid for it. */
  pick({ value, name }: FavoriteItem): void {
    if (this.rules.check) this.enter(value, name);
    else this.#show({ code: payeeCode(value), givenName: name });
  }

  /** Gets what the scanner has seen; nothing when the customer would rather type. */
  async takeScan(scanned?: string): Promise<void> {
    this.isScanning.value = false;
    this.clear();
    if (!scanned) return;
    const isStillThere = rememberPage();
    try {
      const payee = await this.#ask(() => resolveQr(scanned, this.rules.qrType));
      if (!payee) return;
      const { code, name, agentCode, redirect } = payee;
      if (redirect) {
        if (isStillThere()) void this.#leadTo(redirect);
      } else if (name || agentCode || !this.rules.check) this.#show(payee);
      else {
        // Whose it is can still be found out. That may lead to another page: nobody who has left goes there.
        this.#fill(code);
        if (isStillThere()) void this.check();
      }
    } catch (error) {
      debugLog('A scanned code could not be resolved', error);
      if (isStillThere()) await showErrorDialog(explainScan(error, this.rules.qrType));
    }
  }

  /** Once a code is typed: answers whether it is paid here. */
  check(): Promise<boolean> {
    this.#isBeingTyped = false;
    return this.#checkOnce();
  }

  /** After a refusal: a shop may have closed since it was checked. */
  checkAnew(): void {
    // A scanned one needn't be known by its code.
    if (!this.#checking) return;
    this.#dropQuestion();
    this.payee.value = undefined;
    void this.check();
  }

  /**
   * For "continue": waits until it is known whose code it is, but not for long. Nothing where the code is paid on another
   * page.
   */
  async take(): Promise<Payee | undefined> {
    if (this.#isUnchecked) {
      const isPaidHere = await whileWaiting(() => inTime(this.check(), PATIENCE_MS));
      if (isPaidHere === false) return undefined;
      if (isPaidHere === undefined) this.#dropQuestion();
    }
    if (this.problem.peek()) return undefined;
    return this.payee.peek() ?? { code: this.code.peek(), givenName: this.#givenName };
  }

  clear(): void {
    if (this.code.peek()) this.rules.onChange();
    this.text.value = '';
    this.#forget();
  }

  /** Nothing is missing of the code, as far as its length tells. */
  get isWhole(): boolean {
    return this.code.value.length >= SHORTEST_CODE && !this.problem.value;
  }

  /** There is something to say about the code, or will be once it is checked. */
  get mayHaveName(): boolean {
    const isCheckedLater = Boolean(this.rules.check && this.code.value);
    return isCheckedLater || this.isSearching.value || this.payee.value !== undefined;
  }

  get #isUnchecked(): boolean {
    return Boolean(this.rules.check) && !this.payee.peek() && this.code.peek().length >= SHORTEST_CODE;
  }

  async #checkOnce(): Promise<boolean> {
    if (!this.#isUnchecked) return true;
    this.#checking ??= this.#findOut(this.code.peek());
    return this.#checking;
  }

  /** Where nobody can tell whose code it is, the payment will. */
  async #findOut(code: string): Promise<boolean> {
    const isStillThere = rememberPage();
    try {
      const payee = await this.#ask(async () => this.rules.check?.(code));
      if (!payee) return false;
      if (payee.redirect) {
        // Whoever leaves the field, or comes back and goes on, is led there then.
        this.#checking = undefined;
        if (!this.#isBeingTyped && isStillThere()) void this.#leadTo(payee.redirect);
        return false;
      }
      if (payee.isRefused && this.#isBeingTyped && code.length < PHONE_LENGTH) {
        // The rest of a trader's number may follow. Whoever leaves the field is told then.
        this.#checking = undefined;
        return true;
      }
      this.payee.value = payee.isRefused ? payee : { ...payee, givenName: this.#givenName };
      return true;
    } catch (error) {
      debugLog('Nobody knows whose code it is', error);
      this.#checking = undefined;
      return true;
    }
  }

  async #leadTo(page: string): Promise<void> {
    try {
      await openRoute(page);
    } catch (error) {
      debugLog('A payee has a page that this release lacks', error);
      const { offerUpdate } = await loadOnTap(() => import('../../catalogue/refusals'));
      await offerUpdate();
    }
  }

  /** Nothing when the code was changed before the answer came. */
  async #ask(question: () => Promise<Payee | undefined>): Promise<Payee | undefined> {
    const number = ++this.#newestQuestion;
    const isNewest = () => number === this.#newestQuestion;
    this.isSearching.value = true;
    try {
      const payee = await question();
      return isNewest() ? payee : undefined;
    } catch (error) {
      if (isNewest()) throw error;
      return undefined;
    } finally {
      if (isNewest()) this.isSearching.value = false;
    }
  }

  #fill(code: string, name?: string): void {
    this.clear();
    this.text.value = groupByMask(this.rules.mask(), payeeCode(code));
    this.#givenName = name;
  }

  /** The whole code, however many digits the field would let somebody type, without what parts them. */
  #show(payee: Payee): void {
    const code = plainCode(payee.code);
    batch(() => {
      this.clear();
      this.text.value = groupByMask(this.rules.mask(), code);
      this.payee.value = { ...payee, code };
    });
  }

  #forget(): void {
    this.#dropQuestion();
    this.#givenName = undefined;
    this.payee.value = undefined;
    this.#isTyped.value = false;
  }

  /** Its answer would come too late, and could lead away from a payment. */
  #dropQuestion(): void {
    this.#newestQuestion++;
    this.#checking = undefined;
    this.isSearching.value = false;
  }
}
