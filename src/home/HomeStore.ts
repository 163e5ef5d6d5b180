import { effect, untracked } from '@preact/signals';
import { nextLine } from '../account/lines/nextLine';
import { ApiClient } from '../backend/ApiClient';
import { configValue, isConfigKnown } from '../backend/configValue';
import { Loaded } from '../backend/Loaded';
import { Remembered } from '../backend/Remembered';
import type { ServiceId } from '../catalogue/services/builtInServices';
import { ServiceStates } from '../catalogue/states/ServiceStates';
import { attempt } from '../core/attempt';
import type { Container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { Navigator } from '../core/navigation/Navigator';
import type { PageProps } from '../core/navigation/route';
import { merchantTheme, SettingsStore } from '../core/SettingsStore';
import { StoreData } from '../core/StoreData';
import { readRows } from '../core/values/fieldReaders';
import type { AdPlace, PromotedItem } from '../engagement/ads/PromotedItem';
import { readPromotedItem } from '../engagement/ads/readPromotedItem';
import { Stories } from '../engagement/stories/Stories';
import { refreshShownBalances } from '../money/balances/refreshShownBalances';
import { TariffService } from '../money/tariffs/TariffService';
import { lineOpenings } from '../notifications/arrivals';
import { heldMessage } from '../notifications/heldMessage';
import { prepareHeldMessage } from '../notifications/prepareHeldMessage';
import { tellLostPayments } from '../payment/notes/tellLostPayments';
import { onForegroundChange } from '../platform/foreground';
import { checkCustomerProfiles } from '../session/checkCustomerProfiles';
import { isMerchant } from '../session/moneyAccount/moneyState';
import { ZmyAccount } from '../session/moneyAccount/ZmyAccount';
import { askAnew, checkPendingWithdrawals, isOpen } from '../wallet/withdrawals/checkPendingWithdrawals';
import type { PendingWithdrawal } from '../wallet/withdrawals/PendingWithdrawal';
import { HomeQuestions } from './HomeQuestions';
import { type Profit, readProfits } from './promotions/Profit';

const ADDRESS = '/home/';
const SLIDES: AdPlace = { count: 6, tag: 'HOME_SLIDES' };
const MERCHANT_THEME = 'MERCHANT_PROFILE_THEME';
const CARD_QUESTION_AFTER_MS = 5000;

/** Has a button of its own on home. */
export const SEND_MONEY: ServiceId = 'ZMY.SERVICES.TRANSFERT';

/** What home shows, and what looking at it sets going. Nothing here waits for anything else. */
export class HomeStore {
  readonly ads: Remembered<readonly PromotedItem[]>;
  readonly profits: Remembered<readonly Profit[]>;
  /** What an agent has started can't wait; each is asked about once, in the order in which they were started. */
  readonly #withdrawals = new Loaded(async () => {
    const pending = await checkPendingWithdrawals();
    await this.#askAbout(pending);
    return pending;
  });
  #isCardChecked = false;
  #isVisited = false;
  readonly #questions: HomeQuestions;
  readonly #stopFollowing: () => void;
  #stopWelcoming = () => {};

  /** `entry` is home's own on the stack. */
  constructor(
    private readonly container: Container,
    private readonly entry: number,
  ) {
    this.#questions = new HomeQuestions(container.get(Navigator), entry);
    const api = container.get(ApiClient);
    const storeData = container.get(StoreData);
    this.#stopFollowing = effect(() => {
      if (heldMessage.in(storeData)) void attempt(() => this.#questions.prepare(prepareHeldMessage));
    });
    this.ads = new Remembered(
      {
        fetch: () => api.getJson('/ads', { query: { ...SLIDES, offset: 0 } }),
        read: (answer) => readRows(answer, (row) => ({ ...readPromotedItem(row), place: SLIDES })),
        storedAs: 'homeAds',
      },
      storeData,
    );
    this.profits = new Remembered(
      {
        fetch: () => api.getJson('/configs/home-profits'),
        read: readProfits,
        storedAs: 'homeProfits',
      },
      storeData,
    );
  }

  /**
   * Each time that home comes into sight: the page stays open beneath others, often for days. Returns what ends the visit.
   */
  visit(address: string, page: PageProps): () => void {
    void attempt(() => this.#finishLineChange());
    void this.ads.load();
    void this.profits.load();
    this.#learnCustomer();
    if (this.#isVisited || !page.params.id) void this.#lookForWithdrawals();
    if (!this.#isVisited) this.#start(address, page);
    this.#isVisited = true;
    const cardQuestion = setTimeout(() => void this.#checkCard(), CARD_QUESTION_AFTER_MS);
    const stopFollowing = this.#followAgents();
    return () => {
      clearTimeout(cardQuestion);
      stopFollowing();
    };
  }

  /** There is a network again: what it has held back comes without another visit. */
  catchUp(): void {
    this.#learnCustomer();
    for (const part of [this.ads, this.profits, this.#withdrawals]) {
      if (part.awaitsNetwork && !part.isLoading) void part.tryAgain();
    }
  }

  async refresh(): Promise<void> {
    await Promise.all([
      refreshShownBalances(),
      this.#lookForWithdrawals(),
      this.ads.load({ showNow: true }),
      this.profits.load({ showNow: true }),
      this.container.get(Stories).refresh(),
    ]);
  }

  dispose(): void {
    this.#stopFollowing();
    this.#stopWelcoming();
    this.#questions.dispose();
  }

  #start(address: string, { params }: PageProps): void {
    // A reload must not repeat what the address asks for.
    if (address !== ADDRESS) this.container.get(Navigator).rewriteAddress(this.entry, ADDRESS);
    // On a slow network both are learnt late: who is a merchant, and which colour the operator wants.
    this.#stopWelcoming = effect(() => this.#welcomeMerchant());
    void this.container.get(TariffService).loadTariffs({ force: true });
    void this.container.get(ServiceStates).loadServicesState();
    this.#questions.ask(tellLostPayments);
    if (params.id) this.#answerNotification(params.id);
  }

  /** What is known already isn't asked for. */
  #learnCustomer(): void {
    void this.container.get(ZmyAccount).loadMissingProfile();
    void checkCustomerProfiles();
  }

  async #finishLineChange(): Promise<void> {
    if (!nextLine.in(this.container.get(StoreData))) return;
    const { finishSwitch } = await import('../account/lines/switchActiveLine');
    await finishSwitch();
  }

  /** No message tells of what an agent starts while the app is hidden, or its line broken. */
  #followAgents(): () => void {
    const known = lineOpenings.peek();
    const stopFollowing = effect(() => {
      if (lineOpenings.value > known) void untracked(() => this.#withdrawals.load());
    });
    const stopListening = onForegroundChange((isActive) => isActive && void this.#lookForWithdrawals());
    return () => {
      stopFollowing();
      stopListening();
    };
  }

  /** The customer has just come: what was left open is asked about once more. */
  #lookForWithdrawals(): Promise<void> {
    askAnew();
    return this.#withdrawals.load();
  }

  #answerNotification(withdrawalId: string): void {
    this.#questions.ask(async () => {
      const { answerNotification } = await import('../wallet/withdrawals/answerNotification');
      await answerNotification(withdrawalId);
    });
  }

  async #askAbout(pending: readonly PendingWithdrawal[]): Promise<void> {
    if (!pending.length) return;
    const { promptPendingWithdrawal } = await import('../wallet/withdrawals/promptPendingWithdrawal');
    for (const withdrawal of pending) {
      this.#questions.ask(async () => {
        // Whoever comes back is asked then, about what still waits.
        if (document.visibilityState !== 'hidden' && isOpen(withdrawal))
          await promptPendingWithdrawal(withdrawal);
      }, withdrawal.transactionId);
    }
  }

  /** Once; after an interruption the next visit tries again. */
  async #checkCard(): Promise<void> {
    if (this.#isCardChecked) return;
    this.#isCardChecked = true;
    try {
      await this.#questions.prepare(async () => {
        const { findCardQuestion } = await import('../wallet/payments/cards/findCardQuestion');
        return findCardQuestion();
      });
    } catch (error) {
      debugLog('Nobody knows whether a card waits', error);
      this.#isCardChecked = false;
    }
  }

  /** Shop owners find the app in a colour of its own, until they have picked another. */
  #welcomeMerchant(): void {
    const storeData = this.container.get(StoreData);
    if (!isMerchant.in(storeData) || merchantTheme.in(storeData) !== undefined) return;
    const theme = configValue(MERCHANT_THEME, 'text', 'PURPLE');
    if (isConfigKnown(MERCHANT_THEME)) void this.container.get(SettingsStore).showMerchantTheme(theme);
  }
}
