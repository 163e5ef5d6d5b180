import { expect, test } from 'vitest';
import { setOperatorValues } from '../../testing/operatorValues';
import { configMask } from './configMask';

test.each([
  ['000-000', '000-000'],
  ['AA 00', 'AA 00'],
  ['## ## ##', '00-00'],
  ['XX-XX:X=[0-9', '00-00'],
  ['', '00-00'],
])('the operator’s mask is "%s"', (mask, used) => {
  setOperatorValues({ MERCHANT_CODE_MASK: mask });
  expect(configMask('MERCHANT_CODE_MASK', '00-00')).toBe(used);
});
