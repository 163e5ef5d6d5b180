import { signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { configValue } from '../../../backend/configValue';
import { fetchRemoteConfig } from '../../../backend/fetchRemoteConfig';
import { openOnTap } from '../../../backend/openOnTap';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { Live } from '../../../core/Live';
import { StoreData } from '../../../core/StoreData';
import { serverNow } from '../../../core/serverTime';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, flagOf, numberOf, textOf } from '../../../core/values/fieldReaders';
import { hasNoZmyAccount } from '../../../session/moneyAccount/hasNoZmyAccount';

const RENEW_EVERY_MS = 12_000;
const VALID_FOR_SECONDS = 15_000;

/** Published pages may hide the card, and find its pace; the card itself keeps its own. */
const isCardHidden = new Live('hideCard', flagOf);
const cardPace = new Live('qrTimer', numberOf);

interface CardHolder {
  code: string;
  key: string;
}

/** The code by which others pay the customer. Each text is good for a while only. */
export class QrCardStore {
  readonly text = signal<string | undefined>(undefined);
  /** There was no code to be had the last time; the next time there may be one. */
  readonly isMissing = signal(false);
  /** For as long as the card can be seen: whoever comes back to it may be somebody else. */
  readonly #isRevealed = signal(false);
  #holder: CardHolder | undefined;
  #timer: ReturnType<typeof setInterval> | undefined;

  constructor(private readonly container: Container) {}

  /** The card of a money account may have to wait for the PIN. */
  get isHidden(): boolean {
    if (this.#isRevealed.value || hasNoZmyAccount(this.#storeData)) return false;
    return isCardHidden.in(this.#storeData) ?? configValue('HIDE_WURU_CARD', 'boolean', false);
  }

  /** The key of what stands beneath the title. */
  get hint(): string {
    if (this.isHidden) return 'QR_CARD.HIDDEN';
    return hasNoZmyAccount(this.#storeData) ? 'QR_CARD.HINT_NO_MONEY' : 'QR_CARD.HINT';
  }

  /** While the card can be seen. */
  async start(): Promise<void> {
    clearInterval(this.#timer);
    this.#timer = setInterval(() => this.#renew(), RENEW_EVERY_MS);
    void this.#learnTimer();
    await this.#renew();
  }

  stop(): void {
    clearInterval(this.#timer);
    this.#isRevealed.value = false;
  }

  async reveal(): Promise<void> {
    const purpose = translate('MY_QR_CARD');
    const pin = await openOnTap(
      () => import('../../../session/pin/askVerifiedPin'),
      (it) => it.askVerifiedPin(this.#storeData.ownNumber, { purpose }),
    );
    if (pin) this.#isRevealed.value = true;
  }

  get #storeData(): StoreData {
    return this.container.get(StoreData);
  }

  async #learnTimer(): Promise<void> {
    if (Number.isInteger(cardPace.in(this.#storeData))) return;
    const value = (await fetchRemoteConfig('QR_CARD_TIMER'))?.value;
    if (value) cardPace.set(this.#storeData, /^\s*[-+]?\d+\s*$/.test(value) ? Number(value) : 15);
  }

  async #renew(): Promise<void> {
    try {
      this.#holder ??= await this.#fetchHolder();
      this.text.value = await this.#textFor(this.#holder);
    } catch (error) {
      debugLog('There is no card to show', error);
    }
    this.isMissing.value = !this.text.value;
  }

  async #fetchHolder(): Promise<CardHolder> {
    const answer = fieldsOf(await this.container.get(ApiClient).getJson('/userId'));
    const code = textOf(answer.code);
    const key = textOf(fieldsOf(JSON.parse(textOf(answer.extraData) ?? '{}')).key);
    if (!code || !key) throw new Error('The answer lacks the code or the key');
    return { code, key };
  }

  async #textFor({ code, key }: CardHolder): Promise<string> {
    const { signJwtWithSecret } = await import('../../../script/codecs/jwt');
    const now = Math.floor(serverNow() / 1000);
    const number = Number(this.#storeData.ownNumber.replace(/\D/g, ''));
    const claims = new Map<string, unknown>([
      ['sub', `zms_${now - number}`],
      ['exp', now + VALID_FOR_SECONDS],
    ]);
    return `${code}|${signJwtWithSecret(claims, key)}`;
  }
}
