import { expect, it } from 'vitest';
import { isMadeForDay } from './LightGround';

const text = { type: 'Text', data: 'Dumela' };

it.each([
  [true, 'a ground', { type: 'Container', color: '#ffffff', child: text }],
  [true, 'words', { ...text, style: { color: '#333' } }],
  [true, 'a part of a text', { ...text, textSpan: { children: [{ text: 'a', style: { color: '#333' } }] } }],
  [true, 'a filled field', { type: 'TextField', decoration: { filled: '#ffffff' } }],
  [true, 'what is chosen', { type: 'Selector', selectedColor: '#ffffff' }],
  [true, 'a button without a ground', { type: 'ZButton', text: 'a', fill: 'clear', foregroundColor: '#333' }],
  [true, 'a frame of a button', { type: 'OutlinedButton', child: text, foregroundColor: '#333' }],
  [
    true,
    'a button whose ground can’t be seen',
    { type: 'ZButton', text: 'a', backgroundColor: '#00ffffff', foregroundColor: '#333' },
  ],
  [true, 'a dark switch', { type: 'Switch', inactiveTrackColor: '#333333' }],
  [true, 'what may be chosen', { type: 'Segment', unselected: { color: '#333' } }],
  [true, 'a ground of what may be chosen', { type: 'Segment', unselected: { background: '#ffffff' } }],
  [true, 'a dark icon', { type: 'IonIcon', data: 'trash', color: '#333333' }],
  [true, 'a dark icon to be tapped', { type: 'ZButton', icon: 'star', foregroundColor: '#333' }],
  [true, 'dark values', { type: 'FormSlider', textStyle: { color: '#1a237e' } }],
  [true, 'a dark line', { type: 'Selector', selectedShape: { side: { color: '#000000', width: 2 } } }],
  [true, 'what is written as a text', { type: 'FutureView', child: '{"type":"Card","color":"#fff"}' }],
  [false, 'the theme’s colours', { type: 'Container', color: 'theme:primary', child: text }],
  [false, 'an icon', { type: 'IonIcon', data: 'star', color: '#f5a623' }],
  [false, 'a fine line', { type: 'Container', shape: { side: { style: 'solid', color: '#1f000000' } } }],
  [false, 'a button', { type: 'ZButton', backgroundColor: '#0b6e4f', textStyle: { color: '#ffffff' } }],
  [false, 'a button with a ground', { type: 'ZButton', text: 'a', foregroundColor: '#333' }],
  [
    false,
    'an icon to be tapped',
    { type: 'ZButton', icon: 'star', fill: 'clear', foregroundColor: '#f5a623' },
  ],
  [
    false,
    'a dark icon on a button',
    { type: 'ElevatedButton', child: { type: 'IonIcon', data: 'star', color: '#333333' } },
  ],
  [false, 'a code', { type: 'QRCode', color: '#000000' }],
  [false, 'an area to be tapped', { type: 'Container', color: '#00ffffff' }],
])('%s for %s', (isOwn, _what, element) => {
  expect(isMadeForDay({ type: 'Root', body: { type: 'Column', children: [element] } })).toBe(isOwn);
});
