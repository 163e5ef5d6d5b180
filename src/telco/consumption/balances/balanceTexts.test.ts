import { expect, test, vi } from 'vitest';
import { balanceFromAccountJson } from '../../../money/telco/TelcoBalance';
import { quantityLeft } from './balanceTexts';

vi.mock('../../../core/translations/translate', () => ({
  translate: (key: string, { params = {} }: { params?: object } = {}) =>
    [key, ...Object.values(params)].join(' '),
}));
vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: (amount: number) => `${amount} pula` }));

test.each([
  ['1.75', 'HOURS', 'SUIVI_CONSO_PAGE.HOURS_LEFT 1 45'],
  ['2', 'h', 'SUIVI_CONSO_PAGE.HOURS_LEFT 2 00'],
  ['0.5', 'H', '30 UNITS.MIN'],
  ['90.4', 'MINUTES', '90 UNITS.MIN'],
  ['12.5', 'P', '12.5 pula'],
])('%s %s are read as "%s"', (balance, unitType, text) => {
  const account = balanceFromAccountJson({ acctResName: 'Appels', accesResCode: '7', balance, unitType })!;
  const { amount, unit } = quantityLeft(account);
  expect([amount, unit].filter(Boolean).join(' ')).toBe(text);
});
