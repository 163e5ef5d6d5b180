import { computed, signal } from '@preact/signals';
import type { ApiClient } from '../../backend/ApiClient';
import type { ApiError } from '../../backend/ApiError';
import { isToldByApp } from '../../backend/isToldByApp';
import { quoteAnswer } from '../../backend/quoteAnswer';
import { RepeatableCall } from '../../backend/RepeatableCall';
import { reasonOf } from '../../backend/reasonOf';
import { wordsOf } from '../../backend/wordsOf';
import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { goHome } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { showUnderWayDialog } from '../../widgets/dialogs/showUnderWayDialog';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';

const USUAL_LENGTH = 4;

/** Gives the money account a new PIN. */
export class PinChange {
  readonly currentPin;
  readonly newPin = signal('');
  readonly confirmation = signal('');
  readonly currentPinError = signal<string | null>(null);
  readonly asksCurrentPin;
  readonly #call = new RepeatableCall();

  /** Whoever has just typed the PIN that is to be replaced isn't asked for it again, unless it turns out to be wrong. */
  constructor(
    private readonly api: ApiClient,
    justTyped = '',
  ) {
    this.currentPin = signal(justTyped);
    this.asksCurrentPin = signal(!justTyped);
  }

  /** Told once both are long enough to be complete. */
  readonly differs = computed(() => {
    const pins = [this.newPin.value, this.confirmation.value];
    return pins[0] !== pins[1] && pins.every((pin) => pin.length >= USUAL_LENGTH);
  });

  readonly maySubmit = computed(
    () =>
      this.currentPin.value !== '' &&
      this.newPin.value !== '' &&
      this.confirmation.value === this.newPin.value,
  );

  async submit(): Promise<void> {
    const [pin, newPin, confirmPin] = [this.currentPin.value, this.newPin.value, this.confirmation.value];
    const storeData = container.get(StoreData);
    const { endedLines } = storeData;
    const result = await whileWaiting(() =>
      this.#call.send(this.api, `${pin} ${newPin}`, (scramble) => ({
        path: '/wallet-manager/change-pin',
        body: {
          pin: scramble(pin),
          newPin: scramble(newPin),
          confirmPin: scramble(confirmPin),
          currency: 'BWP',
        },
        mayBeEmpty: true,
      })),
    );
    if (result.outcome === 'refused') return this.#explain(result.error);
    // Sent by itself, be it by another tab, the old one could cost a try.
    const keeper = container.get(PinKeeper);
    keeper.forget();
    if (result.outcome === 'unknown') {
      const said = wordsOf(result.answer);
      if (said) await this.#quote(said);
      else await showErrorDialog(translate('SETTINGS.PIN_CHANGE_UNKNOWN'));
      return;
    }
    // The answer comes even after a sign-out: for the next customer this PIN would be a wrong one.
    if (endedLines === storeData.endedLines) await attempt(() => keeper.remember(newPin));
    await showSuccessDialog(translate('SETTINGS.PIN_CHANGE_SUCCESS'), {
      buttons: 'back',
      isDismissible: false,
      draggable: false,
    });
    await goHome();
  }

  /** Another try would be a new call. It needs the PIN that holds now, which may be either: a wrong one would cost a try. */
  async #quote(words: string): Promise<void> {
    this.currentPin.value = '';
    this.asksCurrentPin.value = true;
    await showUnderWayDialog(`${quoteAnswer(words)}\n${translate('SETTINGS.PIN_CHANGE_TRACE')}`);
  }

  async #explain(error: ApiError): Promise<void> {
    const reason = reasonOf(error, 'SETTINGS.PIN_ERROR', 'SETTINGS.PIN_CHANGE_FAILED');
    if (error.code === 'INVALID_PIN') {
      this.currentPinError.value = reason;
      if (!this.asksCurrentPin.value) this.currentPin.value = '';
      this.asksCurrentPin.value = true;
      return;
    }
    if (!isToldByApp(error)) await showErrorDialog(reason);
  }
}
