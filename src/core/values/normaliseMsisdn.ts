const HOME_CODE = '267';

/** A number as it is held everywhere: without blanks, dashes and the way in from abroad ("+267", "00267"). "" when none is given. */
export function normaliseMsisdn(number: string | null | undefined, callingCode = HOME_CODE): string {
  return (number ?? '').replace(/[\s-]/g, '').replace(callingPrefix(callingCode), '');
}

/** Matches how a number from a country begins when it is dialled from abroad. */
export function callingPrefix(callingCode: string): RegExp {
  return new RegExp(`^(0+|\\+)${callingCode.replace(/\D/g, '')}`);
}
