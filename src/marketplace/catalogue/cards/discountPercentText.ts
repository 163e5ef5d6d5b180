/** What an offer saves, such as "25" or "33.33"; "0.0" when it saves nothing. */
export function discountPercentText(promoprice: number | undefined, price: number): string {
  if (promoprice === undefined || promoprice >= price) return '0.0';
  const percent = (1 - promoprice / price) * 100;
  const [whole = '', fraction = ''] = String(percent).split('.');
  return fraction === '' || fraction.startsWith('0') ? whole : percent.toFixed(2).replace(/\.00$/, '');
}
