import { signal } from '@preact/signals';
import type { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { reasonOf } from '../../backend/reasonOf';
import { PushEnvironment, trackEvent } from '../../backend/tracking';
import { debugLog } from '../../core/debugLog';
import { goHome } from '../../core/navigation/navigation';
import type { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { dateOf } from '../../core/values/dateOf';
import { type Fields, fieldsOf, isRecord, textOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { confirmOwner } from '../../session/confirmOwner';
import { isMainClass } from '../../session/isMainClass';
import type { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { formatIsoDate } from '../../widgets/dates/dateTexts';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { showToast } from '../../widgets/toasts/showToast';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { whileAsking } from '../../widgets/wait/whileAsking';
import { Answer } from '../answers/Answer';
import { fitsPattern } from '../answers/IdDocumentType';
import { Steps } from '../answers/Steps';
import { ACCOUNT_PATIENCE_MS, tellIfAccountIsOpen } from '../frame/tellAccountIsOpen';
import { PictureList } from '../pictures/PictureList';
import { NINA_CARD, readOfferedTypes, type StepperDocumentType, VOTER_CARD } from './StepperDocumentType';

const DOCUMENT_STEP = 1;

/** The older form, of three steps: opens an account, or proves who a customer is. */
export class RegistrationStepper {
  readonly answers = {
    lastName: new Answer('SELF_SUBSCRIPTION.FORM_LASTNAME'),
    firstName: new Answer('SELF_SUBSCRIPTION.FORM_FIRSTNAME'),
    birthDate: new Answer('SELF_SUBSCRIPTION.FORM_BIRTHDAY'),
    birthPlace: new Answer('SELF_SUBSCRIPTION.FORM_BIRTH_PLACE'),
    address: new Answer('SELF_SUBSCRIPTION.FORM_ADRESS'),
    documentType: new Answer('SELF_SUBSCRIPTION.TYPE_CARD', {
      offers: () => this.offeredTypes.value.map(({ code, label }) => ({ name: label, value: code })),
    }),
    cardNumber: new Answer('SELF_SUBSCRIPTION.FORM_CARD_NUMBER', {
      accepts: (number) => fitsPattern(number, this.documentType?.regex),
    }),
    nina: new Answer('SELF_SUBSCRIPTION.FORM_CARD_NINA_NUMBER', {
      accepts: (number) => fitsPattern(number, this.documentType?.ninaRegex),
    }),
    deliveryDate: new Answer('SELF_SUBSCRIPTION.FORM_CARD_DELIVERY_DATE'),
  };
  readonly hasAcceptedTerms = signal(false);
  readonly pictures = new PictureList(() => this.documentType?.maxPiece ?? 1, 'SELF_SUBSCRIPTION.IMAGE_SIZE');

  readonly steps = new Steps([
    () => {
      const { lastName, firstName, birthDate, birthPlace, address } = this.answers;
      return [lastName, firstName, birthDate, birthPlace, address];
    },
    () => {
      const { documentType, cardNumber, nina, deliveryDate } = this.answers;
      return [documentType, cardNumber, ...(this.asksNina ? [nina] : []), deliveryDate];
    },
    () => [],
  ]);

  /** Nothing until they have come. */
  readonly offeredTypes = signal<readonly StepperDocumentType[]>([]);

  /** The customer's record has shown that there is an account. */
  #hasAccount = false;

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly account: ZmyAccount,
    /** Opens an account; otherwise somebody who is a customer already proves who he or she is. */
    readonly isSubscription: boolean,
  ) {}

  get documentType(): StepperDocumentType | undefined {
    const code = this.answers.documentType.text.value;
    return this.offeredTypes.value.find((type) => type.code === code);
  }

  /** Another document has its own photos, number and date. */
  chooseDocumentType(code: string): void {
    const { documentType, cardNumber, deliveryDate } = this.answers;
    const former = documentType.text.peek();
    documentType.text.value = code;
    if (!former || former === code) return;
    for (const { text } of [cardNumber, deliveryDate]) text.value = '';
    this.pictures.clear();
  }

  get asksNina(): boolean {
    return this.documentType?.withNina === true && this.documentType.code !== NINA_CARD;
  }

  async start(): Promise<void> {
    // The terms are fetched by being read: by the last step they are there.
    configValue('SELF_CGU', 'text');
    void this.#loadDocumentTypes();
    if (!this.isSubscription) {
      const isOwner = await confirmOwner(translate('SELF_SUBSCRIPTION.TITLE_I'));
      if (isOwner) await this.#fillWithWhatIsKnown();
    } else {
      const answer = this.account.checkRegistrantZmyState(this.#msisdn);
      await whileWaiting(() => inTime(answer, ACCOUNT_PATIENCE_MS));
      await tellIfAccountIsOpen(answer);
    }
  }

  async continueStep(): Promise<void> {
    const { steps } = this;
    if (!steps.isLast) {
      if (steps.isComplete()) steps.show(steps.current.peek() + 1);
    } else if (!this.hasAcceptedTerms.peek()) {
      showErrorToast(translate('SELF_SUBSCRIPTION.CONFIRM_CGU'));
    } else if (this.#showFirstGap()) {
      showErrorToast(translate('SELF_SUBSCRIPTION.MANDATORY_FIELD'));
    } else if (!this.pictures.count) {
      steps.show(DOCUMENT_STEP);
      showToast(translate('SELF_SUBSCRIPTION.FORM_UPLOAD_IMAGE'));
    } else {
      await this.#submit();
    }
  }

  /** Every step can be opened by its number, so the last one may be reached past the others. */
  #showFirstGap(): boolean {
    const gap = Array.from({ length: this.steps.count }, (_, step) => step).find(
      (step) => !this.steps.isComplete(step),
    );
    if (gap !== undefined) this.steps.show(gap);
    return gap !== undefined;
  }

  async #submit(): Promise<void> {
    const data = this.#toJson();
    const needsClient = !isMainClass(this.storeData) && !this.#hasAccount;
    if (needsClient && !(await this.#createFullClient(data))) return;
    const path = this.isSubscription ? '/self-som/subscribe' : '/self-som/identification';
    try {
      const body = { data, files: this.pictures.toDataUrls() };
      const options = { onlyOnce: true, readsStatus: true };
      const answer = fieldsOf(await whileWaiting(() => this.api.postJson(path, body, options)));
      if (String(answer.status) === '200' && isRecord(answer.data)) await this.#finish(answer.data);
      else await showErrorDialog(this.#reasonOf(answer.message));
    } catch (error) {
      if (this.isSubscription) trackEvent('failed_make_zmy_selfsubscription', {}, PushEnvironment.FIREBASE);
      else trackEvent('failed_make_self_identification');
      await showErrorDialog(this.#reasonOf(error));
    }
  }

  async #finish(result: Fields): Promise<void> {
    // Nobody waits for this to learn of the success, and so sends everything once more.
    void this.account.checkClientZmyState(this.#msisdn);
    if (result.identification) trackEvent('make_self_identification');
    if (result.subscription) trackEvent('make_zmy_selfsubscription');
    const text = this.isSubscription ? 'SUBSCRIPTION_SUCCES' : 'IDENTIFICATION_SUCCES';
    await showSuccessDialog(translate(`SELF_SUBSCRIPTION.${text}`), { buttons: 'back' });
    await goHome();
  }

  /** Somebody from another network has no record with the operator yet. */
  async #createFullClient(data: object): Promise<boolean> {
    try {
      const path = '/self-som/createFullClient';
      const answer = fieldsOf(await whileWaiting(() => this.api.postJson(path, data, { onlyOnce: true })));
      // Only a new record is a yes: a refusal comes with status 200, too.
      this.#hasAccount = isRecord(answer.data);
      if (!this.#hasAccount) showErrorToast(this.#reasonOf(answer.message));
    } catch (error) {
      showErrorToast(this.#reasonOf(error));
    }
    return this.#hasAccount;
  }

  #reasonOf(refusal: unknown): string {
    const failed = this.isSubscription ? 'SUBSCRIPTION_FAILED' : 'IDENTIFICATION_FAILED';
    return reasonOf(refusal, 'SELF_SUBSCRIPTION', failed);
  }

  #toJson(): object {
    const given = (question: keyof RegistrationStepper['answers']) => this.answers[question].given;
    const dateIn = (question: 'birthDate' | 'deliveryDate') => formatIsoDate(dateOf(given(question))!);
    const { code } = this.documentType!;
    return {
      prenom: given('firstName'),
      nom: given('lastName'),
      dateNaissance: dateIn('birthDate'),
      lieuNaissance: given('birthPlace'),
      numeroPiece: given('cardNumber'),
      dateDelivrance: dateIn('deliveryDate'),
      typePiece: code,
      msisdn: this.#msisdn,
      adresse: given('address'),
      nina: given(code === NINA_CARD ? 'cardNumber' : 'nina') || null,
      extra: { matchNina: true, isOTT: !isMainClass(this.storeData), cardType: code },
    };
  }

  async #loadDocumentTypes(): Promise<void> {
    let types: readonly StepperDocumentType[] = [];
    try {
      const entry = await fetchRemoteConfig('SELF_DOCUMENTS_TYPE');
      types = readOfferedTypes(JSON.parse(entry?.value || '[]'));
    } catch (error) {
      debugLog('The operator’s kinds of documents can’t be read', error);
    }
    this.offeredTypes.value = types.length ? types : [VOTER_CARD];
    if (!types.length) this.answers.documentType.text.value = VOTER_CARD.code;
  }

  async #fillWithWhatIsKnown(): Promise<void> {
    try {
      const answer = await whileAsking(() => this.api.getJson('/self/check-inscription'));
      const { data } = fieldsOf(answer);
      if (!isRecord(data)) return;
      if (!isRecord(data.client) || !isRecord(data.account)) {
        await showErrorDialog(translate('SELF_SUBSCRIPTION.AN_ACCOUNT_WILL_BE_OPENED'));
        return;
      }
      this.#hasAccount = true;
      this.#fill(data.client, data.account);
    } catch (error) {
      showErrorToast(reasonOf(error, 'SELF_SUBSCRIPTION', 'NO_RETURN_ERROR'));
    }
  }

  #fill({ prenom, nom, lieuNaissance, dateNaissance }: Fields, { adresse1, adresse7 }: Fields): void {
    const { firstName, lastName, birthPlace, birthDate, address } = this.answers;
    const born = dateOf(dateNaissance);
    firstName.text.value = textOf(prenom) ?? '';
    lastName.text.value = textOf(nom) ?? '';
    birthPlace.text.value = textOf(lieuNaissance) ?? '';
    birthDate.text.value = born ? formatIsoDate(born) : '';
    address.text.value = textOf(adresse1) ?? textOf(adresse7) ?? '';
  }

  get #msisdn(): string {
    return this.storeData.ownNumber;
  }
}
