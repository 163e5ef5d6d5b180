import { computed, signal } from '@preact/signals';
import type { ApiClient } from '../../backend/ApiClient';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { isToldByApp } from '../../backend/isToldByApp';
import { Loaded } from '../../backend/Loaded';
import { RepeatableCall } from '../../backend/RepeatableCall';
import { reasonOf } from '../../backend/reasonOf';
import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { goHome } from '../../core/navigation/navigation';
import type { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { fieldsOf } from '../../core/values/fieldReaders';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { formatDayMonthYear, formatIsoDate } from '../../widgets/dates/dateTexts';
import { pickAdultBirthDate } from '../../widgets/dates/showDatePicker';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { amountFault, amountSigns } from '../../widgets/format/amountInput';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { type CodeLabel, readCodeLabels } from './CodeLabel';

/** Has the operator send a new PIN to a customer who can answer what only the owner of the account knows. */
export class ForgottenPin {
  readonly birthDateText = signal('');
  readonly balance = signal('');
  readonly amount = signal('');
  readonly transactionType = signal<CodeLabel | undefined>(undefined);
  readonly transactionTypes = new Loaded(fetchTransactionTypes, () =>
    translate('SETTINGS.NO_TRANSACTION_TYPES'),
  );
  #birthDate: Date | undefined;
  readonly #call = new RepeatableCall();

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
  ) {}

  readonly asksAmount = computed(() => Boolean(this.transactionType.value?.code));

  readonly maySubmit = computed(() => {
    const sums = [this.balance.value, this.amount.value];
    return this.birthDateText.value !== '' && sums.every((sum) => amountSigns(sum) && !sumFault(sum));
  });

  async pickBirthDateForPinReset(): Promise<void> {
    const date = await pickAdultBirthDate(translate('SETTINGS.SAISIR_BIRTHDAY'), this.#birthDate);
    if (!date) return;
    this.#birthDate = date;
    this.birthDateText.value = formatDayMonthYear(date);
  }

  chooseType(code: string): void {
    this.transactionType.value = this.transactionTypes.value?.find((type) => type.code === code);
    // An amount that is no longer asked for must not count as an answer.
    if (!this.asksAmount.value) this.amount.value = '';
  }

  async submit(): Promise<void> {
    const body = {
      msisdn: this.storeData.ownNumber,
      balance: plainAmount(this.balance.value),
      birthDate: this.#birthDate && formatIsoDate(this.#birthDate),
      transactionType: this.transactionType.value?.code,
      transactionAmount: plainAmount(this.amount.value),
      appliSource: 'YONDO',
    };
    const result = await whileWaiting(() =>
      this.#call.send(this.api, JSON.stringify(body), () => ({
        path: '/wallet-manager/forgotten-password',
        body,
      })),
    );
    const keeper = container.get(PinKeeper);
    // Sent by itself, the old one could cost a try.
    if (result.outcome !== 'refused') keeper.forget();
    if (result.outcome === 'refused') {
      const reason = reasonOf(result.error, 'SETTINGS.PIN_ERROR', 'SETTINGS.PIN_CHANGE_FAILED');
      if (!isToldByApp(result.error)) await showErrorDialog(reason);
      return;
    }
    const { TXNSTATUS } = fieldsOf(result.answer);
    if (TXNSTATUS === undefined) {
      await showErrorDialog(translate('SETTINGS.FORGET_PIN_UNKNOWN'));
      return;
    }
    await attempt(() => keeper.switchFingerprintOff());
    if (TXNSTATUS !== 200) {
      await showErrorDialog(translate('SETTINGS.FORGET_PIN_CHANGE_FAILED'));
      return;
    }
    await showSuccessDialog(translate('SETTINGS.FORGET_PIN_CHANGE_SUCCESS'), {
      buttons: 'back',
      isDismissible: false,
      draggable: false,
    });
    await goHome();
  }
}

/** Balances have thebe even where customers may name none. */
export function sumFault(text: string): string | undefined {
  return amountFault(text, false);
}

/** However it was typed: "2 217,60" or "P2,217.60". */
function plainAmount(text: string): string {
  return amountSigns(text).replace(',', '.');
}

/** Without any the question can't be answered. */
async function fetchTransactionTypes(): Promise<readonly CodeLabel[]> {
  const types = readCodeLabels((await fetchRemoteConfig('TYPE_TRANSACTION_ZMY'))?.value || '[]');
  if (!types.length) throw new Error('The operator has named no kinds of transactions');
  return types;
}
