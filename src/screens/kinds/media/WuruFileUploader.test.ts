// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import type { Place } from '../../format/Place';
import { WuruFileUploader } from './WuruFileUploader';

test.each([
  ['image/png', 'image'],
  ['image/*,video/mp4', 'video'],
  ['audio/mpeg', 'audio'],
  ['application/pdf', 'any'],
  ['image/*,application/pdf', 'any'],
  ['image/*,.docx', 'any'],
  ['.jpg,image/*,', 'image'],
  ['Image', 'any'],
])('an uploader that accepts "%s" asks for this kind of file: %s', (accept, kind) => {
  expect(WuruFileUploader.attributes?.accept?.(accept, {} as Place)).toBe(kind);
});
