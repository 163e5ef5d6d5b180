/*
 * Presses keys on a pad one by one and compares the PINs submitted, the digits left and the slots
 * shown.
 */
import { expect, it, vi } from 'vitest';
import { type PinPadSettings, PinPadStore } from './PinPadStore';

/** Presses the keys in turn: digits, "<" to erase, "=" to confirm. */
function typeOn(settings: Partial<PinPadSettings>, keys: string) {
  const submitPin = vi.fn();
  const pad = new PinPadStore({ submitsWhenFull: false, submitPin, ...settings });
  // Read once before the first key and once after each, so six keys give seven counts.
  const slots = [pad.slotCount.value];
  for (const key of keys) {
    if (key === '<') pad.erase();
    else if (key === '=') pad.submitPinIfComplete();
    else pad.press(key);
    slots.push(pad.slotCount.value);
  }
  return { sent: submitPin.mock.calls.flat(), slots: slots.join(''), typed: pad.typedCount.value };
}

/**
 * The negative length lets the slots follow the typing between 1 and 5: after "12345" a sixth
 * digit is ignored and five slots stay, then two erasures leave three.
 */
const variable = { length: -1, minLength: 1, maxLength: 5 };

it.each([
  ['confirms four digits, not three', {}, '123=4=', { sent: ['1234'], slots: '4444444' }],
  ['ignores a fifth digit', {}, '12345=', { sent: ['1234'], typed: 4 }],
  ['erases the last digit, and nothing from an empty pad', {}, '<12<3<', { typed: 1 }],
  ['confirms by itself where the customer wants it', { submitsWhenFull: true }, '1234', { sent: ['1234'] }],
  ['grows and shrinks with a code of any length', variable, '=123456<<', { sent: [], slots: '1112345543' }],
  ['takes a code of any length once it is long enough', variable, '12=', { sent: ['12'] }],
])('%s', (_case, settings, keys, outcome) => {
  // Compares just the fields that a row names.
  expect(typeOn(settings, keys)).toMatchObject(outcome);
});

it('shows all ten digits, in another order on each pad', () => {
  const orders = Array.from(
    { length: 5 },
    () => new PinPadStore({ submitsWhenFull: false, submitPin: vi.fn() }).digits,
  );
  for (const order of orders) expect([...order].sort().join('')).toBe('0123456789');
  // One shuffle may repeat another, so a single differing order among the five is enough.
  expect(new Set(orders.map(String)).size).toBeGreaterThan(1);
});
