/*
 * Asks for the kind of document, its number, its dates and its photos. The step keeps nothing
 * itself: answers and pictures belong to the form, and a photo is taken through SelfRegistration,
 * which also hands it to the card check.
 */
import { translate } from '../../../core/translations/translate';
import { TypedAnswer } from '../../answers/answerFields';
import { PicturesField } from '../../pictures/PicturesField';
import { DocumentTypeField } from '../DocumentTypeField';
import { FormDate } from '../FormDate';
import type { SelfRegistration } from '../SelfRegistration';

/** In days. */
const LONGEST_VALIDITY = 3650;

/**
 * The note names as many pictures as SelfRegistration demands before it lets the customer go on,
 * with the same fallback of 1 while no type is chosen. For a maxPiece of 2, one photo isn't
 * enough.
 */
export function DocumentStep({ registration }: { registration: SelfRegistration }) {
  const { form } = registration;
  const { answers } = form;
  return (
    <>
      <h2>{translate('SELF_SUBSCRIPTION.STEPPER.PIECES')}</h2>
      <DocumentTypeField registration={registration} />
      <TypedAnswer answer={answers.idnumber} />
      {form.asksIssueDate && <FormDate answer={answers.idIssueDate} />}
      <FormDate answer={answers.idExpirationDate} daysAhead={LONGEST_VALIDITY} />
      <PicturesField
        label={translate('SELF_SUBSCRIPTION.UPLOAD_ID_IMAGE')}
        note={translate('SELF_SUBSCRIPTION.PICTURES_NEEDED', {
          params: { x: form.documentType.value?.maxPiece ?? 1 },
        })}
        list={form.documentPictures}
        onTake={() => registration.takeDocumentPicture()}
      />
    </>
  );
}
