import { expect, it } from 'vitest';
import { NO_PIN, type PinEvent, type PinState, pinWays } from './PinState';

const given: PinState = { name: 'given', pin: '1234' };
const known: PinState = { name: 'known', pin: '1234' };
const doubted: PinState = { name: 'doubted', pin: '1234' };

/** What becomes of each state when something happens to the same PIN, and to another one. */
it.each<[PinEvent, PinState['name'][], PinState['name'][]]>([
  //           none     given    known    doubted     none     given    known    doubted
  ['accepted', ['known', 'known', 'known', 'known'], ['known', 'known', 'known', 'known']],
  ['given', ['given', 'given', 'known', 'given'], ['given', 'given', 'given', 'given']],
  ['typed', ['none', 'none', 'known', 'doubted'], ['none', 'none', 'known', 'doubted']],
  ['delayed', ['none', 'given', 'doubted', 'doubted'], ['none', 'given', 'known', 'doubted']],
  ['answered', ['none', 'given', 'known', 'known'], ['none', 'given', 'known', 'doubted']],
  ['lost', ['none', 'given', 'none', 'none'], ['none', 'given', 'known', 'doubted']],
])('%s', (event, same, other) => {
  const after = (pin: string) =>
    [NO_PIN, given, known, doubted].map((state) => pinWays[event](state, pin).name);
  expect(after('1234')).toEqual(same);
  expect(after('5678')).toEqual(other);
});
