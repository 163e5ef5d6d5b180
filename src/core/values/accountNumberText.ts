/** The number of a bank account in fours, as banks print it: "1234 5678 90". */
export function accountNumberText(number: string): string {
  return number.replace(/\d{4}(?=\d)/g, '$&\u00a0');
}
