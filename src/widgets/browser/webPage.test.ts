import { expect, it } from 'vitest';
import { readAppLink } from './readAppLink';
import { WebPageStore } from './WebPageStore';

it.each([
  ['app://back', { asks: 'close' }],
  ['app:/back', { asks: 'close' }],
  ['app://back?to=/telco/%3Fa=1', { asks: 'open', route: '/telco/?a=1' }],
  ['app://back?to=https://evil.example', undefined],
  ['app://back?to=//evil.example', undefined],
  ['app://back?to=javascript:alert(1)', undefined],
  ['app://back?from=/home', undefined],
  ['app://backwards', undefined],
  ['https://back', undefined],
  [{ type: 'app://back' }, undefined],
])('a page that says %o asks for %o', (message, expected) => {
  expect(readAppLink(message)).toEqual(expected);
});

it('knows which way the customer can go within a page', () => {
  const store = new WebPageStore('https://partner.example/');
  const steps = () => [store.stepsBehind.value, store.stepsAhead.value];
  const move = (...[direction]: Parameters<WebPageStore['begin']>) => {
    store.begin(direction);
    store.loaded();
    return steps();
  };
  store.loaded();
  expect(steps()).toEqual([0, 0]);
  store.loaded();
  store.loaded();
  expect(steps()).toEqual([2, 0]);
  expect(move('back')).toEqual([1, 1]);
  expect(move('reload')).toEqual([1, 1]);
  expect(move('back')).toEqual([0, 2]);
  expect(move('forward')).toEqual([1, 1]);
  store.loaded();
  expect(steps()).toEqual([2, 0]);
});
