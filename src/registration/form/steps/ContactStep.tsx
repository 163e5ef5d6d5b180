import { translate } from '../../../core/translations/translate';
import { TypedAnswer } from '../../answers/answerFields';
import { PicturesField } from '../../pictures/PicturesField';
import { FormChoice } from '../FormChoice';
import type { SelfRegistration } from '../SelfRegistration';

export function ContactStep({ registration }: { registration: SelfRegistration }) {
  const { form } = registration;
  return (
    <>
      <h2>{translate('SELF_SUBSCRIPTION.STEPPER.CONTACT')}</h2>
      <FormChoice form={form} question="city" />
      <TypedAnswer answer={form.answers.rue} />
      <TypedAnswer answer={form.answers.postalAddress} />
      {form.asksAddressProof && (
        <>
          <FormChoice form={form} question="proofOfAddress" />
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
