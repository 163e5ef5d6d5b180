import { decodeText } from '../../../core/values/decodeText';

/** Who pays, and for whom. */
interface PurchaseKind {
  fromAirtime: boolean;
  forMyself: boolean;
}

/** Finds the code to buy with in the text that holds all codes of an offer. */
export type PurchaseCode = (codes: string, kind: PurchaseKind) => string;

/** "A|B__C|D": the first pair is for the airtime, the second for money; the first of each is for oneself. */
export const codeByPayerAndReceiver: PurchaseCode = (codes, kind) =>
  oneOf(codeByPayer(codes, kind), '|', kind.forMyself);

/** "A__B", encoded as for an address. */
export const codeByPayer: PurchaseCode = (codes, { fromAirtime }) =>
  oneOf(decodeText(codes), '__', fromAirtime);

/** "A|B" of "A|B__C|D", whoever pays. */
export const firstPair: PurchaseCode = (codes) => oneOf(decodeText(codes), '__', true);

/** "A_B" */
export const shortCodeByPayer: PurchaseCode = (codes, { fromAirtime }) => oneOf(codes, '_', fromAirtime);

/** The same for everybody, whatever follows it. */
export const firstCode: PurchaseCode = (codes) => oneOf(codes, '_', true);

/** The first, but the last for money where there are more than three. */
export const firstOfFew: PurchaseCode = (codes, { fromAirtime }) =>
  oneOf(codes, '_', fromAirtime || codes.split('_').length <= 3);

function oneOf(codes: string, separator: string, isFirst: boolean): string {
  return codes.split(separator).at(isFirst ? 0 : -1) ?? '';
}
