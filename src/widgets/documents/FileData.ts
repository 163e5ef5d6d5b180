import { fieldsOf } from '../../core/values/fieldReaders';

/** Tells the back end which document to write, and with what in it. */
export interface FileData extends Partial<Record<(typeof TEXTS)[number], string>> {
  /** The kind of document, such as "ZMY_TRANSACTIONS" for a statement. */
  service: string;
  transactionItems?: readonly unknown[];
}

const TEXTS = [
  'msisdn',
  'txnId',
  'amount',
  'fees',
  'paiementDate',
  'fullName',
  'unit',
  'token',
  'counter',
  'periode',
  'echeance',
  'invoice',
  'link',
] as const;

/** Reads what a page or a server-made screen asks for. Without a number of its own the document is the customer's. */
export function readFileData(source: unknown, ownMsisdn: string): FileData {
  const fields = fieldsOf(source);
  const { service, transactionItems } = fields;
  if (typeof service !== 'string') throw new TypeError('A document needs its service');
  const texts = TEXTS.filter((name) => ['string', 'number'].includes(typeof fields[name]));
  return {
    msisdn: ownMsisdn,
    ...Object.fromEntries(texts.map((name) => [name, String(fields[name])])),
    ...(Array.isArray(transactionItems) && { transactionItems }),
    service,
  };
}
