import { expect, test, vi } from 'vitest';
import { Loaded } from '../../../backend/Loaded';
import { parseKeyValueList } from '../../../core/values/parseKeyValueList';
import { readLoan } from './Loan';

vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));

test.each([
  ['price:500;fees:50', [500, 50, 550]],
  ['price:500;fees:', [500, 0, 500]],
  ['price:500', [500, 500, 500]],
  ['', [500, 0, 500]],
  ['fees:?', undefined],
])('an advance of 500 with "%s": price, fee and what has to be paid back are %j', (text, sums) => {
  const data = parseKeyValueList(`amount:500;unit:MONEY;${text}`);
  const loan = readLoan({ id: '1', title: '', data, children: new Loaded(async () => []) });
  expect(loan && [loan.price, loan.fee, loan.total]).toEqual(sums);
});
