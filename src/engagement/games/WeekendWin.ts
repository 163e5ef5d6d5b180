import { computed, signal } from '@preact/signals';
import { isRefusal } from '../../backend/ApiError';
import { Loaded } from '../../backend/Loaded';
import { reasonOf } from '../../backend/reasonOf';
import { trackEvent } from '../../backend/tracking';
import { debugLog } from '../../core/debugLog';
import type { SettingsStore } from '../../core/SettingsStore';
import { translate } from '../../core/translations/translate';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { pause } from '../../core/values/pause';
import { plainCode } from '../../core/values/plainCode';
import { askToConfirm } from '../../widgets/dialogs/askToConfirm';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import type { GameTicket, JackpotGift, JackpotRepository } from './JackpotRepository';

/** Turns the wheel until a gift is on top. */
type Spin = (gift: number, gifts: number) => Promise<unknown>;

const BEFORE_SPIN_MS = 500;

/** The weekend's game: each code turns the wheel once, to where the back end has decided. */
export class WeekendWin {
  readonly availability = new Loaded(() => this.jackpot.fetchGameAvailability());
  readonly tickets = new Loaded(() => this.jackpot.fetchGameCodes());
  readonly gifts = signal<readonly JackpotGift[]>([]);
  /** The one that the customer has chosen, or come with; the next Play takes it. */
  readonly code = signal<string | undefined>(undefined);
  readonly mayPlay = computed(() => !this.#isBusy.value && (this.tickets.value?.length ?? 0) > 0);
  #isBusy = signal(false);
  #work: Promise<void> | undefined;

  constructor(
    private readonly jackpot: JackpotRepository,
    private readonly settings: Pick<SettingsStore, 'currentLanguage' | 'defaultLanguage'>,
    /** Whoever has gone on to another page is asked and told nothing there, and can play the code again. */
    private readonly isInSight: () => boolean,
  ) {}

  /** `code` comes with a link. */
  async start(code?: string): Promise<void> {
    void this.availability.load();
    void this.tickets.load();
    await Promise.all([this.#loadDefaultWheel(), code && this.choose(code)]);
  }

  /** Shows the code's own wheel. One that is chosen while the wheel turns comes next. */
  async choose(code: string): Promise<void> {
    await this.#work;
    await this.#whileBusy(async () => {
      this.code.value = code;
      await this.#check(code);
    });
  }

  async play(spin: Spin): Promise<void> {
    await this.#whileBusy(async () => {
      const code = this.code.value ?? this.tickets.value?.at(-1)?.token;
      if (!code) return;
      this.code.value = code;
      const target = await this.#check(code);
      if (target === undefined || !this.isInSight() || !(await this.#isWanted(code))) return;
      await pause(BEFORE_SPIN_MS);
      const { value: gifts } = this.gifts;
      if (this.isInSight()) await spin(target, gifts.length);
      if (this.isInSight()) await this.#takeWin(code, gifts[target]!);
    });
  }

  /** From the first tap to the last word: a second tap would play the same code again. */
  async #whileBusy(work: () => Promise<void>): Promise<void> {
    if (this.#isBusy.peek()) return;
    this.#isBusy.value = true;
    this.#work = work().finally(() => {
      this.#isBusy.value = false;
    });
    await this.#work;
  }

  /** A code's own wheel may have come first: then it stays. */
  async #loadDefaultWheel(): Promise<void> {
    try {
      const gifts = await this.jackpot.fetchJackpotData();
      if (!this.gifts.peek().length) this.gifts.value = gifts;
    } catch (error) {
      debugLog('The wheel stays empty until a code is played', error);
    }
  }

  /** Where the wheel will stop; nothing for a code that can't be played, which the customer is told. */
  async #check(code: string): Promise<number | undefined> {
    try {
      const { gifts, target } = await this.jackpot.checkGameCode(code);
      this.gifts.value = gifts;
      return target;
    } catch (error) {
      debugLog('A game code was not accepted', error);
      if (isRefusal(error)) this.#dropRefused();
      const reason = reasonOf(error, 'WEEKEND_WIN.CODES', 'WEEKEND_WIN.CHECK_FAILED');
      if (this.isInSight()) await showErrorDialog(reason);
      return undefined;
    }
  }

  #isWanted(code: string): Promise<boolean> {
    // A line doesn't end within the code.
    const CODE = code.replaceAll('-', '-\u2060');
    return askToConfirm(translate('WEEKEND_WIN.PLAY_WARNING', { params: { CODE } }), {
      secondMessage: translate('WEEKEND_WIN.REMAINING_CODE_MESSAGE', {
        params: { COUNT: this.tickets.value?.length ?? 0 },
      }),
      okLabel: translate('WEEKEND_WIN.BTN_PALY'),
    });
  }

  async #takeWin(code: string, gift: JackpotGift): Promise<void> {
    const { win, how } = this.#textsOf(gift);
    const problem = await this.#useUp(code, gift);
    if (problem) {
      void this.tickets.load();
      await showErrorDialog(problem);
      return;
    }
    this.#forget(code);
    trackEvent('become_wheel_of_fortune_winner');
    await showSuccessDialog(textOf(win) ?? translate('WEEKEND_WIN.YOU_WON', { params: { X: gift.text } }), {
      secondMessage: textOf(how),
      buttons: 'continue',
      okLabel: translate('CLOSE'),
      isDismissible: false,
      draggable: false,
    });
  }

  #textsOf({ messages }: JackpotGift) {
    const { currentLanguage, defaultLanguage } = this.settings;
    return fieldsOf(messages[currentLanguage] ?? messages[defaultLanguage]);
  }

  /** Nothing once the win is booked, else what the customer has to know. */
  async #useUp(code: string, { text: X }: JackpotGift): Promise<string | undefined> {
    try {
      await this.jackpot.consumeGameCode(code);
      return undefined;
    } catch (error) {
      debugLog('A game code could not be used up', error);
      if (isRefusal(error)) {
        this.code.value = undefined;
        return reasonOf(error, 'WEEKEND_WIN.CODES', 'WEEKEND_WIN.REFUSED');
      }
    }
    // The answer was lost. The code itself tells: once used, it is refused.
    return this.jackpot.checkGameCode(code).then(
      () => translate('WEEKEND_WIN.NOT_BOOKED', { params: { X } }),
      (error) => (isRefusal(error) ? undefined : translate('WEEKEND_WIN.UNKNOWN', { params: { X } })),
    );
  }

  /** It would stand in the way of the others. */
  #dropRefused(): void {
    this.code.value = undefined;
    void this.tickets.load();
  }

  #forget(code: string): void {
    const isOther = ({ token }: GameTicket) => plainCode(token) !== plainCode(code);
    this.tickets.hold((this.tickets.value ?? []).filter(isOther));
    this.code.value = undefined;
  }
}
