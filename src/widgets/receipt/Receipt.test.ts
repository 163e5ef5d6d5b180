import { afterEach, expect, test, vi } from 'vitest';
import { configValue } from '../../backend/configValue';
import { type ReceiptData, writeReceipt } from './Receipt';

vi.mock('../../backend/configValue', () => ({
  configValue: vi.fn((_key: string, _kind: string, defaultValue: unknown) => defaultValue),
}));
vi.mock('../../core/translations/translate', () => ({ translate: (key: string) => key }));
vi.mock('../format/formatMoney', () => ({
  formatMoney: String,
}));

const OWN_NUMBER = '71000001';
const plain: ReceiptData = {
  title: 'Sent',
  amount: 100,
  target: { label: 'To', value: 'Thabo' },
  date: new Date(2026, 4, 3, 9, 7),
};

function textOf(data: Partial<ReceiptData>): string[] {
  const { sums, facts, footer } = writeReceipt({ ...plain, ...data }, OWN_NUMBER);
  const rows = [...sums, ...facts].map(({ label, value }) => `${label} ${value}`.replace('RECAP_PAGE.', ''));
  return footer ? [...rows, footer] : rows;
}

afterEach(() => void vi.mocked(configValue).mockReset());

test.each<[string, Partial<ReceiptData>, string[]]>([
  ['sums of 0 and empty texts are left out', { fees: 0, tax: 0, total: 0, txnId: '', lastName: ' ' }, []],
  ['what it cost', { fees: 3, tax: 1.5, total: 104.5 }, ['FEES 3', 'TAX 1.5', 'TOTAL 104.5']],
  ['a part of the amount', { included: { label: 'Withdrawal', amount: 4 } }, ['Withdrawal 4']],
  [
    'sums with names of their own',
    { fees: 1, feesLabel: 'TRIP', tax: 2, taxLabel: 'LEVY' },
    ['TRIP 1', 'LEVY 2'],
  ],
  ['a code', { token: '1234 5678' }, ['CODE 1234 5678']],
  ['a code with a name', { token: '1234 5678', tokenName: 'Meter' }, ['Meter 1234 5678']],
  ['the money platform signs its receipts', { payedWith: 'ZMX' }, ['GENERATED_BY_ZMX']],
])('%s', (_case, data, added) => {
  const always = ['AMOUNT 100', 'To Thabo', 'DATE 03/05/2026 AT\u00a009:07'];
  expect(textOf(data).filter((row) => !always.includes(row))).toEqual(added);
});

test('a code that is still to be typed stands apart from the other facts', () => {
  const data = { ...plain, token: '1234 5678', tokenShareText: '12345678' };
  const { code, facts } = writeReceipt(data, OWN_NUMBER);
  expect(code).toMatchObject({ value: '1234 5678', shareText: '12345678' });
  expect(facts.map(({ value }) => value)).toEqual(['Thabo', '03/05/2026 AT\u00a009:07']);
});

test('the sender is named where the operator wants it, but not to themselves', () => {
  const sender = 'SENDER +267\u00a071\u00a000\u00a000\u00a001';
  expect(textOf({})).not.toContain(sender);
  vi.mocked(configValue).mockReturnValue(true);
  expect(textOf({})).toContain(sender);
  expect(textOf({ target: { label: 'To', value: 'Myself, +267 71 00 00 01' } })).not.toContain(sender);
});
