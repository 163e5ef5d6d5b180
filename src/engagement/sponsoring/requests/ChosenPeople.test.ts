/*
 * Checks that a limit which drops after people were chosen is noticed, and that numbers are
 * compared, not their spelling.
 */
import { signal } from '@preact/signals';
import { expect, test } from 'vitest';
import { ChosenPeople } from './ChosenPeople';

test('more people than the operator allows can’t be invited, also when that is known only after they were chosen', () => {
  const most = signal(20);
  const people = new ChosenPeople(() => most.value);
  // The third is the second in another spelling, so two people remain.
  for (const msisdn of ['71000002', '71000003', '+267 71 00 00 03']) people.add({ msisdn, name: '' });
  expect([people.all.value.length, people.isOverfull.value]).toEqual([2, false]);
  // Two chosen and one allowed is overfull; after the removal, one of one is just full.
  most.value = 1;
  expect(people.isOverfull.value).toBe(true);
  people.remove(people.all.value[0]!);
  expect([people.isOverfull.value, people.isFull.value]).toEqual([false, true]);
});
