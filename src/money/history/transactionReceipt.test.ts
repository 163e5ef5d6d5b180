import { afterEach, expect, it, vi } from 'vitest';
import { setTexts } from '../../core/translations/translate';
import { setOperatorValues } from '../../testing/operatorValues';
import { readTransactionItem, type TransactionItem } from './TransactionItem';
import { transactionReceipt } from './transactionReceipt';
import { forOthers } from './transactionTexts';

vi.mock('../../widgets/format/formatMoney', () => ({ formatMoney: (value: number) => `${value} P` }));
setTexts({ AMOUNT: 'Montant', ZMY_WALLET: { 21: 'Épargne' } });

const OWN = '71000001';
const sent = { txnId: 'A1', amount: '75', service: 'P2P', initiator: OWN, fromTo: 'ZMY;RECEIVER:71000002' };

afterEach(() => setOperatorValues({}));

function rowsOf(entry: object): string[] {
  const { sums, facts } = transactionReceipt(readTransactionItem({ date: '2026-03-01', ...entry })!);
  const keys = /^(RECAP|LAST_TRANSACTIONS)_PAGE\./;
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
  ['a transfer abroad', { ...sent, fromTo: '+233241234567' }, ['Montant - 75 P', 'NUMBER +233 241 23 45 67']],
  [
    'a name that is only the number',
    { ...sent, fromToName: '+267 71000002' },
    ['Montant - 75 P', 'NUMBER 71 00 00 02'],
  ],
  ['an amount that nobody told', { service: 'CASHIN' }, ['Montant –']],
])('tells of %s what is known', (_case, entry, rows) => {
  expect(rowsOf(entry)).toEqual(rows);
});

it('names people as the customer does, but not to others', () => {
  const item = {
    ...readTransactionItem({ ...sent, fromToName: 'Thabo Moeti' })!,
    contactName: 'Plombier trop cher',
  };
  const textOf = (each: TransactionItem) => JSON.stringify(transactionReceipt(each));
  expect(textOf(item)).toContain(item.contactName);
  expect(textOf(forOthers(item))).toContain('Thabo Moeti');
  expect(textOf(forOthers(item))).not.toContain(item.contactName);
});

it('names the sender where the operator wants it', () => {
  setOperatorValues({ DISPLAY_SENDER_ON_RECEIPT: 'true' });
  expect(rowsOf(sent)).toContain('SENDER 71 00 00 01');
});
