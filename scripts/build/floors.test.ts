import { readdirSync, readFileSync } from 'node:fs';
import { join, normalize } from 'node:path';
import { expect, test } from 'vitest';
import { FLOORS } from './floors';

test('a file uses only files of its own floor, or of those below', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /\/.*(?<!\.test)\.tsx?$/.test(file))
    .filter((file) => !file.startsWith('testing/'));
  const faults = files.flatMap((file) =>
    importsOf(file)
      .filter((used) => !(floorOf(used) <= floorOf(file)))
      .map((used) => `${file} uses ${used}, which lies above it`),
  );
  expect(faults).toEqual([]);
});

function importsOf(file: string): string[] {
  const paths = readFileSync(join('src', file), 'utf8').matchAll(/(?:from|import|import\()\s*'(\.[^']+)'/g);
  return [...paths]
    .map(([, path = '']) => normalize(join(file, '..', path)))
    .filter((path) => !path.startsWith('..'));
}

function floorOf(file: string): number {
  const floor = FLOORS.findIndex((rooms) => rooms.some((room) => `${file}/`.startsWith(`${room}/`)));
  if (floor < 0) throw new Error(`${file} lies in a room that has no floor yet`);
  return floor;
}
