/*
 * Builds the one SelfRegistration that the steps and sheets share, and shows the step that its
 * step counter points at. Mounting the page starts the registration. The continue button has it
 * check the current step, and once the last step is complete the signature sheet opens, which
 * leads on to the selfie and the sending.
 */
import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { useStore } from '../../widgets/useStore';
import { StepPage } from '../frame/StepPage';
import { TermsStep } from '../frame/TermsStep';
import { MissingChoices } from './MissingChoices';
import { SelfRegistration } from './SelfRegistration';
import { showSignatureSheet } from './sheets/showSignatureSheet';
import { ContactStep } from './steps/ContactStep';
import { DocumentStep } from './steps/DocumentStep';
import { IdentityStep } from './steps/IdentityStep';
import { IncomeStep } from './steps/IncomeStep';

/** Opens a money account, or proves who a customer is: with a card, its photos, a signature and a selfie. */
export function SelfRegistrationFormPage({ query: { action = 'som' } }: PageProps) {
  // Without an action in the query it is 'som', which SelfRegistration takes as opening an
  // account; another value means that somebody proves who he or she is.
  const registration = useStore(
    () =>
      new SelfRegistration(
        container.get(ApiClient),
        container.get(StoreData),
        container.get(ZmyAccount),
        action,
      ),
  );
  const { form } = registration;
  const { steps, isSubscription } = form;
  useEffect(() => void registration.start(), [registration]);

  // Moving on is up to continueStep: it shows the next step, or the one with a gap, and returns
  // false in both cases. True comes only from a complete last step.
  async function goOn(): Promise<void> {
    if (await registration.continueStep()) showSignatureSheet(registration);
  }

  // The place in this array is the step's number. SelfRegistration compares the same number with
  // Step.CONTACT and others, so a view that moves here has to move in Step as well, or the checks
  // run for the wrong step.
  const views = [
    <IdentityStep key="identity" registration={registration} />,
    <ContactStep key="contact" registration={registration} />,
    <DocumentStep key="document" registration={registration} />,
    <IncomeStep key="income" form={form} />,
    <TermsStep
      key="terms"
      accepted={form.hasAcceptedTerms}
      note={translate('SELF_SUBSCRIPTION.WHAT_FOLLOWS')}
    />,
  ];
  return (
    <StepPage
      isSubscription={isSubscription}
      steps={steps}
      onContinue={goOn}
      quitQuestion="SELF_SUBSCRIPTION.LEAVE_PROMPT"
    >
      <MissingChoices form={form} />
      {views[steps.current.value]}
    </StepPage>
  );
}
