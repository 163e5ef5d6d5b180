/*
 * Turns the filled form into the one object that SelfRegistration.submit posts. Answers are looked
 * up by question, some of them joined or recoded, and the photos and the signature travel along in
 * named groups. It reads no clock of its own: the time comes from the caller, so a second try with
 * the same selfie gives the same names.
 */
import type { PictureList } from '../pictures/PictureList';
import type { Question, RegistrationForm } from './RegistrationForm';

/** The whole registration, as the back end takes it. The signature is a PNG as a data URL; the time tells pictures with one name apart. */
export function registrationRequest(form: RegistrationForm, signature: string, time: number): object {
  const { msisdn, mode, documentType } = form;
  const given = (question: Question) => form.answers[question].given;
  // Looked up for its name, as the nationality is sent as name and value, such as "Botswana/BW".
  // The name is the one in the form's own options, not the translated one that the identity step
  // shows. Without a match only the name is empty: "/BW".
  const country = form.answers.nationality.options.find(({ value }) => value === given('nationality'));
  // A time that ends in 345 gives a name that ends in "_Selfie_345" for the type Selfie; one that
  // ends in 007 gives "_Selfie_7", since the remainder is a number without leading zeros.
  const picturesOf = (type: string, pieces: readonly string[]) => ({
    nom: `${msisdn}_${type}_${time % 1000}`,
    pieces,
    type,
  });
  const pictureGroup = (type: string, list: PictureList) => picturesOf(type, list.toDataUrls());
  return {
    msisdnClient: msisdn,
    civilite: given('civilite'),
    lastName: given('lastName'),
    firstName: given('firstName'),
    middleName: given('middleName'),
    gender: given('gender') === 'male' ? '1' : '2',
    dateOfbirth: given('dateOfbirth'),
    placeOfBirth: given('placeOfBirth'),
    nationality: `${country?.name ?? ''}/${given('nationality')}`,
    statut_matrimonial: given('statut_matrimonial'),
    profession: given('profession'),
    city: given('city'),
    rue: given('rue'),
    postalAddress: given('postalAddress'),
    address: `${given('city')}/${given('rue')}/${given('address')}`,
    district: given('city'),
    idIssueDate: given('idIssueDate'),
    idnumber: given('idnumber'),
    idExpirationDate: given('idExpirationDate'),
    idtype: given('documentType'),
    msisdn,
    sourceOfIncome: given('sourceOfIncome'),
    annualIncome: given('annualIncome'),
    proofOfAddress: given('proofOfAddress') || null,
    piece: pictureGroup(documentType.peek()?.label ?? '', form.documentPictures),
    signature: picturesOf('signature', [signature]),
    type_operation: mode.code,
    type_identif: mode.kind,
    othersPieces: [pictureGroup('Selfie', form.selfies), pictureGroup('address_proof', form.addressProofs)],
  };
}
