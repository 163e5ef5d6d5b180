/*
 * Checks which rows a receipt holds for several kinds of transaction. Raw entries pass through the
 * real parseTransactionItem first, so the names that it accepts, such as txnId and amount, are
 * tested along with the receipt.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { configValue } from '../../../backend/configValue';
import { setTexts } from '../../../core/translations/translate';
import { parseTransactionItem } from './TransactionItem';
import { transactionReceipt } from './transactionReceipt';

vi.mock('../../../backend/configValue', () => ({ configValue: vi.fn(() => false) }));
vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: (value: number) => `${value} P` }));
// Only these texts exist. Wallet 21 has a name and 99 has none, which is why the latter falls back
// to "Montant".
setTexts({ AMOUNT: 'Montant', ZMY_WALLET: { 21: 'Épargne' } });

const OWN = '71000001';
const sent = { txnId: 'A1', amount: '75', service: 'P2P', initiator: OWN, fromTo: 'ZMY;RECEIVER:71000002' };

// Takes back the true set by the last test, so that it cannot reach another.
afterEach(() => void vi.mocked(configValue).mockReset());

function rowsOf(entry: object): string[] {
  const { sums, facts } = transactionReceipt(parseTransactionItem({ date: '2026-03-01', ...entry })!, OWN);
  const keys = /^(RECAP|LAST_TRANSACTIONS)_PAGE\./;
  // Blanks of every kind become plain ones, so a non-breaking space cannot fail a comparison. Date
  // and reference rows are left out.
  return [...sums, ...facts]
    .map(({ label, value }) => `${label.replace(keys, '')} ${value}`.replace(/\s/g, ' '))
    .filter((row) => !/^(DATE|REF)/.test(row));
}

it.each([
  ['a transfer', { ...sent, fromToName: 'Thabo' }, ['Montant - 75 P', 'CONTACT Thabo', 'NUMBER 71 00 00 02']],
  ['one to a number without a name', sent, ['Montant - 75 P', 'NUMBER 71 00 00 02']],
  ['a known wallet', { ...sent, transactionPayId: '21' }, ['Épargne - 75 P', 'NUMBER 71 00 00 02']],
  ['an unknown wallet', { ...sent, transactionPayId: '99' }, ['Montant - 75 P', 'NUMBER 71 00 00 02']],
  ['a bill', { service: 'BILLPAY', amount: 180, fromTo: 'Power' }, ['Montant 180 P', 'CONTACT Power']],
  ['an amount that nobody told', { service: 'CASHIN' }, ['Montant –']],
])('tells of %s what is known', (_case, entry, rows) => {
  // Compares the whole list, so a row too many or in another order fails as well.
  expect(rowsOf(entry)).toEqual(rows);
});

it('names the sender where the operator wants it', () => {
  vi.mocked(configValue).mockReturnValue(true);
  expect(rowsOf(sent)).toContain('SENDER 71 00 00 01');
});
