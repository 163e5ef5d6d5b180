import { computed, type ReadonlySignal, signal } from '@preact/signals';
import type { ApiClient } from '../../backend/ApiClient';
import { Loaded } from '../../backend/Loaded';
import type { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { type Fields, textOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { isMainClass } from '../../session/isMainClass';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { Answer } from '../answers/Answer';
import { fitsPattern, type IdDocumentType } from '../answers/IdDocumentType';
import { type NameValueOption, pickOption } from '../answers/NameValueOption';
import { Steps } from '../answers/Steps';
import { PictureList } from '../pictures/PictureList';
import { type ChoiceList, type FormOptions, readFormOptions } from './FormOptions';
import { registrationMode } from './registrationMode';

/** The national identity card: nationals have nothing else, and nobody else has one. */
export const NATIONAL_CARD = '1';
/** The kind of document whose day of issue is asked for, too. */
const WITH_ISSUE_DATE = '2';

/** The five steps of the form. */
export enum Step {
  IDENTITY = 0,
  CONTACT = 1,
  DOCUMENT = 2,
  INCOME = 3,
  TERMS = 4,
}

/** The page waits no longer for what it begins with. */
export const PATIENCE_MS = 10_000;

const LISTS = 'piece,civilite,status familiale,incomeSource,occupation,annualIncomes,gender,pays,region';

/** The keys of their names, by the value that the back end takes. */
const PROOFS_OF_ADDRESS = {
  1: 'SELF_SUBSCRIPTION.PROOF_AFFIDAVIT',
  2: 'SELF_SUBSCRIPTION.PROOF_EMPLOYER',
  3: 'SELF_SUBSCRIPTION.PROOF_BILL',
  4: 'SELF_SUBSCRIPTION.PROOF_LEASE',
};

export type Question = keyof RegistrationForm['answers'];

/** What the registration form asks, in five steps, and what was answered. */
export class RegistrationForm {
  readonly options = new Loaded<FormOptions>(async () =>
    readFormOptions(await this.api.getJson('/cbw/self/list-elements', { query: { type: LISTS } })),
  );
  readonly hasAcceptedTerms = signal(false);

  /** Under the names that the back end has for them. */
  readonly answers = {
    nationality: new Answer('SELF_SUBSCRIPTION.NATIONALITY', { offers: () => this.#list('nationalities') }),
    documentType: new Answer('SELF_SUBSCRIPTION.TYPE_CARD', {
      offers: () => this.offeredTypes.value.map(({ code, label }) => ({ name: label, value: code })),
    }),
    civilite: new Answer('SELF_SUBSCRIPTION.CIVILITY', { offers: () => this.#list('civilities') }),
    lastName: new Answer('SELF_SUBSCRIPTION.FORM_LASTNAME'),
    firstName: new Answer('SELF_SUBSCRIPTION.FORM_FIRSTNAME'),
    middleName: new Answer('SELF_SUBSCRIPTION.FORM_MIDDLENAME', { isOptional: true }),
    gender: new Answer('SELF_SUBSCRIPTION.GENDER', { offers: () => this.#list('genders') }),
    dateOfbirth: new Answer('SELF_SUBSCRIPTION.FORM_BIRTHDAY'),
    placeOfBirth: new Answer('SELF_SUBSCRIPTION.FORM_BIRTH_PLACE'),
    statut_matrimonial: new Answer('SELF_SUBSCRIPTION.MARTIAL_STATUS', {
      offers: () => this.#list('maritalStatuses'),
    }),
    city: new Answer('SELF_SUBSCRIPTION.CITY', { offers: () => this.#list('cities') }),
    rue: new Answer('SELF_SUBSCRIPTION.STREET'),
    postalAddress: new Answer('SELF_SUBSCRIPTION.POSTAL_ADDRESS', { isOptional: true }),
    /** Never asked: the back end knows it of some customers, and wants it back. */
    address: new Answer('', { isOptional: true }),
    proofOfAddress: new Answer('SELF_SUBSCRIPTION.PROOF_OF_ADDRESS', {
      offers: () =>
        Object.entries(PROOFS_OF_ADDRESS).map(([value, key]) => ({ name: translate(key), value })),
    }),
    idnumber: new Answer('SELF_SUBSCRIPTION.FORM_CARD_NUMBER', {
      accepts: (number) => fitsPattern(number, this.documentType.value?.regex),
    }),
    idIssueDate: new Answer('SELF_SUBSCRIPTION.ISSUE_DATE', { isOptional: true }),
    idExpirationDate: new Answer('SELF_SUBSCRIPTION.EXPIRATION_DATE', { isOptional: true }),
    profession: new Answer('SELF_SUBSCRIPTION.PROFESSION', { offers: () => this.#list('professions') }),
    sourceOfIncome: new Answer('SELF_SUBSCRIPTION.SOURCE_OF_INCOME', {
      offers: () => this.#list('incomeSources'),
    }),
    annualIncome: new Answer('SELF_SUBSCRIPTION.ANNUAL_INCOME', {
      offers: () => this.#list('annualIncomes'),
    }),
  };

  readonly documentPictures = new PictureList(() => this.documentType.value?.maxPiece ?? 0);
  readonly addressProofs = new PictureList(() => 1);
  readonly selfies = new PictureList(() => 1);

  readonly steps = new Steps([
    () =>
      this.#each(
        'nationality',
        'documentType',
        'civilite',
        'lastName',
        'firstName',
        'gender',
        'dateOfbirth',
        'placeOfBirth',
        'statut_matrimonial',
      ),
    () => this.#each('city', 'rue', ...(this.asksAddressProof ? (['proofOfAddress'] as const) : [])),
    () => this.#each('documentType', 'idnumber'),
    () => this.#each('profession', 'sourceOfIncome', 'annualIncome'),
    () => [],
  ]);

  readonly documentType: ReadonlySignal<IdDocumentType | undefined> = computed(() => {
    const code = this.answers.documentType.text.value;
    return this.options.value?.documentTypes.find((type) => type.code === code);
  });

  /** All, until somebody chooses a nationality; and in any case the one that the form goes on with. */
  readonly offeredTypes: ReadonlySignal<readonly IdDocumentType[]> = computed(() => {
    const types = this.options.value?.documentTypes ?? [];
    const isNational = this.#isNational.value;
    const fits = ({ code }: IdDocumentType) =>
      isNational === undefined || isNational === (code === NATIONAL_CARD);
    return types.filter((type) => fits(type) || type === this.documentType.value);
  });
  readonly #isNational = signal<boolean | undefined>(undefined);
  /** The kind of document that was chosen before the nationality changed. */
  #formerType = '';
  /** The lists take longer than anybody wants to wait. */
  readonly #areListsLate = signal(false);
  /** Known choices whose lists have not come yet. */
  readonly #awaitingLists = new Map<Question, string>();
  /** What the back end has told of the customer, in its words. */
  readonly #known = new Map<Question, string>();

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    /** Opens an account; otherwise somebody who is a customer already proves who he or she is. */
    readonly isSubscription: boolean,
  ) {}

  get msisdn(): string {
    return this.storeData.ownNumber;
  }

  /** Whether there is a money account may be learnt after the form has opened. */
  get mode() {
    return registrationMode({
      isSubscription: this.isSubscription,
      isOtt: !isMainClass(this.storeData),
      hasMoneyAccount: !hasNoZmyAccount(this.storeData),
    });
  }

  /** Whoever has money with the operator has to be found. */
  get asksAddressProof(): boolean {
    return this.mode.kind === 'ZMY';
  }

  get asksIssueDate(): boolean {
    return this.answers.documentType.text.value === WITH_ISSUE_DATE;
  }

  /** Some question has nothing to choose from. */
  get lacksChoices(): boolean {
    const { value, isLoading, problem } = this.options;
    if (isLoading) return this.#areListsLate.value && !value;
    return problem !== undefined || Object.values(value ?? {}).some((list) => !list.length);
  }

  chooseNationality(country: string): void {
    const { nationality, documentType } = this.answers;
    nationality.text.value = country;
    this.#formerType = documentType.text.peek() || this.#formerType;
    documentType.text.value = '';
    this.#isNational.value = country.toLowerCase() === 'bw';
  }

  /** Another document has its own photos, number and dates. True when it is another one than before. */
  chooseDocumentType(code: string): boolean {
    const { documentType } = this.answers;
    const former = documentType.text.peek() || this.#formerType;
    documentType.text.value = code;
    if (!former || former === code) return false;
    this.forgetNumberAndDates();
    this.documentPictures.clear();
    return true;
  }

  /** Those of the document: another one has its own. */
  forgetNumberAndDates(): void {
    const { idnumber, idIssueDate, idExpirationDate } = this.answers;
    for (const { text } of [idnumber, idIssueDate, idExpirationDate]) text.value = '';
  }

  /** May be called again after a failure. Lists that take long come into the form while the customer begins with it. */
  async loadOptions(): Promise<void> {
    const loaded = this.#loadOptions().then(() => true);
    this.#areListsLate.value = !(await inTime(loaded, PATIENCE_MS));
  }

  async #loadOptions(): Promise<void> {
    await this.options.load();
    for (const [question, known] of this.#awaitingLists) {
      this.#awaitingLists.delete(question);
      if (!this.answers[question].text.peek()) this.fill(question, known);
    }
  }

  /** Takes what is known already. Nothing known leaves an answer as it is; a choice that isn't offered empties it. */
  fill(question: Question, known: string | undefined): void {
    if (!known) return;
    const { text, isChosen, options } = this.answers[question];
    if (!isChosen) text.value = known;
    else if (options.length) text.value = pickOption(options, known)?.value ?? '';
    else this.#awaitingLists.set(question, known);
  }

  /** The same for what the back end knows of the customer. */
  fillKnown(question: Question, known: string | undefined): void {
    if (known) this.#known.set(question, known);
    this.fill(question, known);
  }

  /** Whether somebody has typed or scanned the answer: the back end knows none, or another. */
  isOwnAnswer(question: Question, answer = this.answers[question].text.value): boolean {
    const known = this.#known.get(question) ?? '';
    return answer !== known && answer !== pickOption(this.answers[question].options, known)?.value;
  }

  /** Whether it isn't the document that the back end knows. Where that names no kind, the number tells. */
  isOtherDocument(document: Fields): boolean {
    const question = this.#known.has('documentType') ? 'documentType' : 'idnumber';
    const answer = textOf(document[question]);
    return Boolean(answer) && this.isOwnAnswer(question, answer);
  }

  #list(name: ChoiceList): readonly NameValueOption[] {
    return this.options.value?.[name] ?? [];
  }

  #each(...questions: readonly Question[]): Answer[] {
    return questions.map((question) => this.answers[question]);
  }
}
