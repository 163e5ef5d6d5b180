import { expect, test, vi } from 'vitest';
import { Loaded } from '../../../backend/Loaded';
import { parseKeyValueList } from '../../../core/values/parseKeyValueList';
import { readLoan } from './Loan';

vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));

test.each([
  ['price:500;fees:50', 50],
  ['price:500;fees:', 0],
  ['price:500', 500],
  ['', 0],
  ['fees:?', undefined],
])('an advance of 500 with "%s" costs %s', (text, fee) => {
  const data = parseKeyValueList(`amount:500;unit:MONEY;${text}`);
  const loan = readLoan({ id: '1', title: '', data, children: new Loaded(async () => []) });
  expect(loan && [loan.price, loan.fee]).toEqual(fee === undefined ? undefined : [500, fee]);
});
