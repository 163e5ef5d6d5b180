import { signal } from '@preact/signals';
import type { ApiClient } from '../../backend/ApiClient';
import { acceptedAnswer, hasUnclearWords } from '../../backend/acceptedAnswer';
import { configValue } from '../../backend/configValue';
import { reasonOf } from '../../backend/reasonOf';
import { trackEvent } from '../../backend/tracking';
import { debugLog } from '../../core/debugLog';
import { Live } from '../../core/Live';
import { goHome } from '../../core/navigation/navigation';
import type { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { type Fields, fieldsOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { isMainClass } from '../../session/isMainClass';
import { logout } from '../../session/logout';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import type { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { askVerifiedPin } from '../../session/pin/askVerifiedPin';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { showUnderWayDialog } from '../../widgets/dialogs/showUnderWayDialog';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { showSuccessToast } from '../../widgets/toasts/showSuccessToast';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { pickOption } from '../answers/NameValueOption';
import { CardCheck } from '../card/CardCheck';
import { Download } from '../Download';
import { ACCOUNT_PATIENCE_MS, tellAccountIsOpen, tellIfAccountIsOpen } from '../frame/tellAccountIsOpen';
import { FormDraft } from './FormDraft';
import { fillFromClientInfo } from './fillFromClientInfo';
import { PATIENCE_MS, RegistrationForm, Step } from './RegistrationForm';
import { registrationRequest } from './registrationRequest';

/** The pictures of the identity card, for published pages. */
const scannedPages = new Live('images_ocr', (held) => held);

/** Opens an account, or proves who a customer is: what each button of the form does. */
export class SelfRegistration {
  readonly form: RegistrationForm;
  readonly #draft: FormDraft;
  readonly card = new CardCheck();
  readonly faceCheck = new Download(async (onProgress) => {
    const { FaceCheck } = await import('../selfie/FaceCheck');
    return FaceCheck.load(onProgress);
  });
  /** A PNG as a data URL; "" until somebody signs. */
  readonly signature = signal('');
  /** What the back end knows of a customer who has left the PIN pad. */
  readonly withheld = signal<Fields | undefined>(undefined);
  /** Whether the selfie shows somebody. */
  readonly hasFace = signal(false);
  /** It names the pictures: what is sent once more after a lost answer has to be the same to the letter, or it counts twice. */
  #selfieTakenAt = 0;
  #isLeft = false;

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly account: ZmyAccount,
    action: string,
  ) {
    this.form = new RegistrationForm(api, storeData, action === 'som');
    this.#draft = new FormDraft(this.form, storeData);
  }

  dispose(): void {
    this.#isLeft = true;
    this.card.dispose();
    this.#draft.end();
  }

  async start(): Promise<void> {
    // Values that have not come yet are fetched by being read: by the last steps they are there.
    configValue('SELF_CGU', 'text');
    configValue('SELF_MRZ_ID_TYPES', 'text');
    const { isSubscription } = this.form;
    const answer = this.account.checkRegistrantZmyState(this.form.msisdn);
    const { hasAccount, known } = await whileWaiting(async () => {
      const [hasAccount] = await Promise.all([inTime(answer, ACCOUNT_PATIENCE_MS), this.form.loadOptions()]);
      return { hasAccount, known: isSubscription ? {} : await this.#fetchWhatIsKnown() };
    });
    if (isSubscription && hasAccount) {
      this.#draft.forget();
      return tellAccountIsOpen();
    }
    if (!known) {
      await showErrorDialog(translate('SELF_SUBSCRIPTION.NOT_ELIGIBLE'));
      await goHome();
      return;
    }
    const isTheirs = await this.#fillIn(known);
    if (this.#isLeft) return;
    // Whoever gives up at the PIN may not be the one who has typed the last draft: that one stays.
    if (isTheirs || !this.#draft.isLeft) this.#draft.follow();
    // The last step needs it. After a release the host no longer has it, and a filled form would be lost.
    void this.faceCheck.start();
    if (isSubscription) void tellIfAccountIsOpen(answer);
  }

  chooseDocumentType(code: string): void {
    if (this.form.chooseDocumentType(code)) this.card.startAnew();
  }

  async scanCard(): Promise<void> {
    const scanned = await this.card.scan();
    if (!scanned) return;
    const { card, photo } = scanned;
    const pages = [new Uint8Array(await photo.arrayBuffer())];
    scannedPages.set(this.storeData, pages);
    const { form } = this;
    form.fill('lastName', card.lastName);
    form.fill('firstName', card.firstName);
    form.fill('gender', card.gender);
    // A country that is not in the list counts as not read.
    const countries = form.answers.nationality.options;
    const country = pickOption(countries, card.nationality)?.value;
    form.fill('nationality', countries.length ? country : card.nationality);
    form.fill('idnumber', card.idnumber);
    form.fill('dateOfbirth', card.dateOfbirth);
    form.fill('idExpirationDate', card.idExpiryDate);
    showSuccessToast(translate('SELF_SUBSCRIPTION.CHECK_SCAN'));
  }

  /** For whoever has left the PIN pad at first. */
  async fillInAfterAll(known: Fields): Promise<void> {
    if ((await this.#fillIn(known)) && !this.#isLeft) this.#draft.follow();
  }

  /** True when the last step is complete. */
  async continueStep(): Promise<boolean> {
    const { steps } = this.form;
    const current = steps.current.peek();
    // A proof of address may be needed only now: on a slow network the money account is learnt of late.
    for (const step of current > Step.CONTACT ? [Step.CONTACT, current] : [current]) {
      const gap = await this.#findGap(step);
      if (!gap) continue;
      steps.show(step);
      showErrorToast(translate(gap));
      return false;
    }
    if (steps.isLast) return true;
    steps.show(current + 1);
    return false;
  }

  async takeDocumentPicture(): Promise<void> {
    const { documentPictures, documentType } = this.form;
    const hint = translate('SELF_SUBSCRIPTION.PHOTOGRAPH', {
      params: { x: documentType.peek()?.label ?? '' },
    });
    const photo = await documentPictures.add('camera', { hint });
    if (photo) this.card.examine(photo);
  }

  async takeAddressProof(): Promise<void> {
    await this.form.addressProofs.add('camera', {
      hint: translate('SELF_SUBSCRIPTION.UPLOAD_PROOF_OF_ADDRESS'),
    });
  }

  /** Takes the place of the last one. */
  async takeSelfie(): Promise<void> {
    const { selfies } = this.form;
    const check = this.faceCheck.value;
    if (!check) return;
    selfies.clear();
    const photo = await selfies.add('camera', {
      hint: translate('SELF_SUBSCRIPTION.SELFIE_HINT'),
      side: 'user',
    });
    if (!photo) return;
    this.#selfieTakenAt = Date.now();
    try {
      this.hasFace.value = await whileWaiting(() => check.showsFace(photo));
    } catch (error) {
      debugLog('The selfie could not be checked', error);
      selfies.clear();
      showErrorToast(translate('SELF_SUBSCRIPTION.SELFIE_NOT_CHECKED'));
    }
  }

  /** True when the back end has taken it. */
  async submit(): Promise<boolean> {
    const request = registrationRequest(this.form, this.signature.peek(), this.#selfieTakenAt);
    try {
      const send = () => this.api.postJson('/cbw/self/subscribe', request, { onlyOnce: true });
      acceptedAnswer(await whileWaiting(send), { mayBeEmpty: true });
      void this.account.checkClientZmyState(this.form.msisdn);
      this.#draft.forget();
      return true;
    } catch (error) {
      const failed = this.form.isSubscription ? 'SUBSCRIPTION_FAILED' : 'IDENTIFICATION_FAILED';
      // It may say that the request has arrived.
      const show = hasUnclearWords(error) ? showUnderWayDialog : showErrorDialog;
      await show(reasonOf(error, 'SELF_SUBSCRIPTION', failed));
      return false;
    }
  }

  async finish(): Promise<void> {
    const { isSubscription, mode } = this.form;
    trackEvent(isSubscription ? 'make_zmy_selfsubscription' : 'make_self_identification');
    await showSuccessDialog(translate(mode.successText), {
      cancelLabel: translate(mode.successButton),
      buttons: 'back',
      isDismissible: false,
      draggable: false,
    });
    if (isMainClass(this.storeData)) await goHome();
    else await logout();
  }

  /** The key of what keeps the customer on a step. */
  async #findGap(step: Step): Promise<string | undefined> {
    const { steps, asksAddressProof, addressProofs, hasAcceptedTerms } = this.form;
    if (!steps.isComplete(step)) return 'SELF_SUBSCRIPTION.MANDATORY_FIELD';
    switch (step) {
      case Step.CONTACT:
        return asksAddressProof && !addressProofs.count
          ? 'SELF_SUBSCRIPTION.ADDRESS_PROOF_INVALID'
          : undefined;
      case Step.DOCUMENT:
        return this.#findPictureGap();
      case Step.TERMS:
        return hasAcceptedTerms.peek() ? undefined : 'SELF_SUBSCRIPTION.CONFIRM_CGU';
      default:
        return undefined;
    }
  }

  async #findPictureGap(): Promise<string | undefined> {
    const { documentPictures, documentType } = this.form;
    const { code = '', maxPiece = 1 } = documentType.peek() ?? {};
    if (!documentPictures.count) return 'SELF_SUBSCRIPTION.PICTURE_INVALID';
    if (documentPictures.count < maxPiece) return 'SELF_SUBSCRIPTION.SIDE_INVALID';
    const mustBeReadable = configValue('SELF_MRZ_ID_TYPES', 'text', '').split(',').includes(code);
    if (!mustBeReadable || (await whileWaiting(() => this.card.isClear()))) return undefined;
    return 'SELF_SUBSCRIPTION.CLEAR_PICTURE';
  }

  /** Null for somebody whom the back end doesn't know. Without an answer the customer types everything. */
  async #fetchWhatIsKnown(): Promise<Fields | null> {
    try {
      const query = { msisdn: this.form.msisdn };
      // What comes later would take the place of what has been typed.
      const info = await inTime(this.api.getJson('/cbw/self/client-info', { query }), PATIENCE_MS);
      return info === null ? null : fieldsOf(info);
    } catch (error) {
      debugLog('The form starts empty', error);
      return {};
    }
  }

  /** Whoever doesn't give the PIN types everything: false then. */
  async #fillIn(known: Fields): Promise<boolean> {
    const isEmpty = !this.#draft.isLeft && !Object.values(known).some(Boolean);
    if (isEmpty) return true;
    const isTheirs = await this.#isForThisPerson();
    this.withheld.value = isTheirs ? undefined : known;
    if (!isTheirs) return false;
    const { typed } = this.#draft;
    fillFromClientInfo(this.form, known);
    this.#draft.takeUp(typed);
    return true;
  }

  /** The answers here are those that unblock the account: who only holds the phone may not read them. */
  async #isForThisPerson(): Promise<boolean> {
    const { isSubscription, msisdn } = this.form;
    if (isSubscription || hasNoZmyAccount(this.storeData)) return true;
    const purpose = translate('SELF_SUBSCRIPTION.FILLS_IN');
    return (await askVerifiedPin(msisdn, { purpose, hideBiometrics: true })) !== null;
  }
}
