import { expect, it } from 'vitest';
import {
  createInterpreter,
  evalScript,
  fromScript,
  registerBuiltin,
  type ScriptNative,
  toScript,
} from '../../src/script';
import { payScript } from './paying';

it('what is agreed to, what the fee is for and what is sent are one sum, without half a thebe', () => {
  const sums: unknown[] = [];
  const noteSum = (given: unknown) => sums.push((fromScript(given) as { amount: number }).amount);
  const natives: Record<string, ScriptNative> = {
    getFees: ([asked]) => noteSum(asked) && 1,
    modal: ([, input], _interpreter, caller) => {
      noteSum((input as Map<string, unknown>).get('payment'));
      caller.set('_RET_', toScript({ wallet: '12' }));
    },
    getPin: () => ['x', null, 'x'],
    apiCall: ([, order]) => {
      noteSum(order);
      return toScript({ outcome: 'unknown' });
    },
  };
  const silent = ['stateSet', 'translate', 'loading', 'back', 'toCurrency'];
  for (const name of silent) registerBuiltin(name, () => null);
  for (const [name, native] of Object.entries(natives)) registerBuiltin(name, native);
  const order = { call: 'bus.pay', payee: "'Bus'", about: "'Maun'", price: ['BILLPAY', 'BILLS'] as const };
  const script = payScript({ ...order, amount: '330.5 / 4', body: '{amount: sum}', receipt: '{}' });
  evalScript(createInterpreter(), script);
  expect(sums).toEqual([82.63, 82.63, 82.63]);
});
