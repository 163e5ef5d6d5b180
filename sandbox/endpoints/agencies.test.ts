import { expect, test } from 'vitest';
import { isOpen, SATURDAY, WEEK } from './agencies';

test.each([
  ['at eight on a Monday', '2027-01-04T08:00', true, true],
  ['a minute before', '2027-01-04T07:59', false, false],
  ['at one', '2027-01-04T13:00', true, false],
  ['at five', '2027-01-04T17:00', false, false],
  ['on a Saturday morning', '2027-01-09T10:00', false, true],
  ['on a Sunday', '2027-01-10T10:00', false, false],
])('agencies keep the hours that they name: %s', (_when, time, isOpenInWeek, isOpenOnSaturday) => {
  const now = Date.parse(`${time}+02:00`);
  expect([isOpen(WEEK, now), isOpen(SATURDAY, now)]).toEqual([isOpenInWeek, isOpenOnSaturday]);
});
