/** Whether the last digit is the one that follows from the others: one that is misread is noticed nearly always. */
export function hasCheckDigit(digits: string): boolean {
  const total = [...digits].reduceRight(
    (sum, digit, index) => sum + Number(digit) * ((digits.length - index) % 2 ? 1 : 3),
    0,
  );
  return total % 10 === 0;
}
