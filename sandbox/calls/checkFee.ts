import { Refusal } from '../world/Refusal';

/** What a payment costs is what its payer has agreed to. Who could not know the fee names none, and has agreed to any. */
export function checkFee(agreed: unknown, fee: number): void {
  if (Number(agreed) && Number(agreed) !== fee) throw WRONG_FEE;
}

export const WRONG_FEE = new Refusal('WRONG_FEE', {
  fr: 'Les frais ont changé. Recommencez le paiement.',
  en: 'The fee has changed. Please start the payment again.',
});
