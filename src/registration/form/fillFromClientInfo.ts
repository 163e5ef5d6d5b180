/*
 * Carries what the back end knows of a customer over into the form, by two tables that pair a key
 * of its answer with a question. Personal data goes in first and without a condition, the rows
 * about the document only under one. SelfRegistration calls this when the PIN has been given or
 * isn't needed, and hands the typed draft back to the form afterwards.
 */
import { type Fields, textOf } from '../../core/values/fieldReaders';
import type { Question, RegistrationForm } from './RegistrationForm';

type Row = readonly [key: string, question: Question];

/** Under which names the back end keeps what the form asks. */
const PERSON: readonly Row[] = [
  ['nationality', 'nationality'],
  ['title', 'civilite'],
  ['lastName', 'lastName'],
  ['firstName', 'firstName'],
  ['middleName', 'middleName'],
  ['gender', 'gender'],
  ['dateOfbirth', 'dateOfbirth'],
  ['placeOfBirth', 'placeOfBirth'],
  ['statutMatrimonial', 'statut_matrimonial'],
  ['profession', 'profession'],
  ['city', 'city'],
  ['rue', 'rue'],
  ['postalAddress', 'postalAddress'],
  ['address', 'address'],
  ['idnumber', 'idnumber'],
  ['idExpiryDate', 'idExpirationDate'],
  ['idIssueDate', 'idIssueDate'],
];

/** Only taken over together with a kind of document that is still offered. */
const DOCUMENT: readonly Row[] = [
  ['idtype', 'documentType'],
  ['adresse', 'address'],
  ['sourceOfIncome', 'sourceOfIncome'],
  ['annualIncome', 'annualIncome'],
];

export function fillFromClientInfo(form: RegistrationForm, info: Fields): void {
  const fill = (rows: readonly Row[]) => {
    for (const [key, question] of rows) form.fillKnown(question, textOf(info[key]));
  };
  fill(PERSON);
  const offered = form.offeredTypes.peek();
  // An empty list of types rules nothing out, so DOCUMENT is filled then, too. With types A and B
  // on offer and an idtype of C, all four rows are left out, the income among them.
  if (!offered.length || offered.some(({ code }) => code === info.idtype)) fill(DOCUMENT);
}
