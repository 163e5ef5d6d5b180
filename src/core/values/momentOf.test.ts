import { afterEach, expect, test } from 'vitest';
import { momentOf } from './momentOf';

const { TZ } = process.env;
afterEach(() => {
  if (TZ === undefined) delete process.env.TZ;
  else process.env.TZ = TZ;
});

test.each(['Africa/Gaborone', 'Asia/Shanghai', 'America/New_York'])(
  'a moment is the same on a phone that is set to %s',
  (zone) => {
    process.env.TZ = zone;
    const written = [
      '2026-03-12T14:05:00',
      '12-03-2026 14:05',
      '2026-03-12T12:05:00Z',
      '2026-03-12 14:05+02:00',
    ];
    for (const text of written) expect(momentOf(text)?.toISOString()).toBe('2026-03-12T12:05:00.000Z');
    expect(momentOf('12-03-2026')?.toISOString()).toBe('2026-03-11T22:00:00.000Z');
    expect(momentOf('soon')).toBeUndefined();
  },
);
