/*
 * Shows the address questions and, where the form demands it, the kind of proof and its photos.
 * The same asksAddressProof decides in SelfRegistration whether a missing photo holds the customer
 * back. It may become true late, which is why later steps check this one again.
 */
import { translate } from '../../../core/translations/translate';
import { ChosenAnswer, TypedAnswer } from '../../answers/answerFields';
import { PicturesField } from '../../pictures/PicturesField';
import type { SelfRegistration } from '../SelfRegistration';

export function ContactStep({ registration }: { registration: SelfRegistration }) {
  const { form } = registration;
  return (
    <>
      <h2>{translate('SELF_SUBSCRIPTION.STEPPER.CONTACT')}</h2>
      <ChosenAnswer answer={form.answers.city} />
      <TypedAnswer answer={form.answers.rue} />
      <TypedAnswer answer={form.answers.postalAddress} />
      {form.asksAddressProof && (
        <>
          <ChosenAnswer answer={form.answers.proofOfAddress} />
          <PicturesField
            label={translate('SELF_SUBSCRIPTION.UPLOAD_PROOF_OF_ADDRESS')}
            list={form.addressProofs}
            onTake={() => registration.takeAddressProof()}
          />
        </>
      )}
    </>
  );
}
