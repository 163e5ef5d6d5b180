/*
 * Draws a registration in three steps: the person, the identity document and the terms. One
 * RegistrationStepper holds the answers, the pictures and the current step, and the step views
 * keep no state of their own. StepPage frames the view that the stepper's index picks and hands
 * the wish to continue back to it.
 */
import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { pickAdultBirthDate, pickDateUpToToday } from '../../widgets/dates/showDatePicker';
import { IconActionButton } from '../../widgets/sheets/IconActionButton';
import { useStore } from '../../widgets/useStore';
import { ChosenAnswer, PickedDate, TypedAnswer } from '../answers/answerFields';
import { StepPage } from '../frame/StepPage';
import { TermsStep } from '../frame/TermsStep';
import { PictureTiles } from '../pictures/PictureTiles';
import { RegistrationStepper } from './RegistrationStepper';
import styles from './SelfRegistrationPage.module.css';

/** The registration of operators that have not moved to the newer form. */
export function SelfRegistrationPage({ query: { action = 'som' } }: PageProps) {
  // A query without an action counts as 'som', so the last argument is true for it and false for
  // any other action.
  const store = useStore(
    () =>
      new RegistrationStepper(
        container.get(ApiClient),
        container.get(StoreData),
        container.get(ZmyAccount),
        action === 'som',
      ),
  );
  const { steps, isSubscription } = store;
  // An effect's return value is taken for its clean-up function, so void drops whatever start()
  // gives back.
  useEffect(() => void store.start(), [store]);

  // The order must match the stepper's index: 0 draws the person, 1 the document, 2 the terms.
  // Only the picked element is mounted, so what has to outlive a change of step belongs in the
  // store.
  const views = [
    <PersonStep key="person" store={store} />,
    <DocumentStep key="document" store={store} />,
    <TermsStep key="terms" accepted={store.hasAcceptedTerms} />,
  ];
  return (
    <StepPage
      isSubscription={isSubscription}
      steps={steps}
      opensAllSteps
      onContinue={() => store.continueStep()}
      quitQuestion="SELF_SUBSCRIPTION.EXIT_APP"
    >
      {views[steps.current.value]}
    </StepPage>
  );
}

function PersonStep({ store: { answers } }: { store: RegistrationStepper }) {
  return (
    <>
      <h2>{translate('SELF_SUBSCRIPTION.STEPPER.INFO')}</h2>
      <TypedAnswer answer={answers.lastName} />
      <TypedAnswer answer={answers.firstName} />
      <PickedDate answer={answers.birthDate} pick={pickAdultBirthDate} />
      <TypedAnswer answer={answers.birthPlace} />
      <TypedAnswer answer={answers.address} />
    </>
  );
}

/**
 * The chosen kind goes through the store by its code, while the other answers go straight to their
 * fields. The field for the national number is there only while asksNina holds.
 */
function DocumentStep({ store }: { store: RegistrationStepper }) {
  const { answers, pictures } = store;
  const hint = translate('SELF_SUBSCRIPTION.FORM_UPLOAD_IMAGE');
  return (
    <>
      <h2>{translate('SELF_SUBSCRIPTION.STEPPER.PIECES')}</h2>
      <ChosenAnswer answer={answers.documentType} onChoose={(code) => store.chooseDocumentType(code)} />
      <TypedAnswer answer={answers.cardNumber} />
      {store.asksNina && <TypedAnswer answer={answers.nina} />}
      <PickedDate answer={answers.deliveryDate} pick={pickDateUpToToday} />
      <PictureTiles list={pictures} />
      <div class={styles.sources} data-toast-tells>
        <IconActionButton
          icon="image"
          label={translate('SELF_SUBSCRIPTION.CHOICE_PICTURE')}
          onTap={() => void pictures.add('gallery', { hint })}
        />
        <IconActionButton
          icon="camera"
          label={translate('SELF_SUBSCRIPTION.TAKE_PICTURE')}
          onTap={() => pictures.add('camera', { hint })}
        />
      </div>
    </>
  );
}
