/** Binary fractions would make 0.1 and 0.2 more than 0.3. */
export function addMoney(...amounts: readonly number[]): number {
  return Number(amounts.reduce((sum, amount) => sum + amount, 0).toPrecision(15));
}
