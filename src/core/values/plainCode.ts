/** "1234-567.890" is "1234567890": people part the digits of accounts and codes in their own ways. */
export function plainCode(written: string): string {
  return written.replace(/[^\p{L}\d]/gu, '');
}
