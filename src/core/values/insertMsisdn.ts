/** Puts the customer's number where the operator's links and texts say "MSISDN" or "#MSISDN". */
export function insertMsisdn(text: string, msisdn: string): string {
  return text.replace(/#?\s*MSISDN/g, () => msisdn);
}
