import { afterEach, expect, it, vi } from 'vitest';
import { CardReader } from './CardReader';

afterEach(() => vi.unstubAllGlobals());

/** A phone that runs the code of workers, or can't. */
function phoneWith(code: Response, event: 'onmessage' | 'onerror'): void {
  vi.stubGlobal('fetch', async () => code);
  vi.stubGlobal(
    'Worker',
    class {
      constructor() {
        setTimeout(() => (this as unknown as Record<string, (event: object) => void>)[event]?.({}));
      }
    },
  );
}

it.each([
  ['a web page has come in place of its code', 'text/html', 'onmessage'],
  ['its code can not run', 'text/javascript', 'onerror'],
] as const)('is no reader when %s', async (_when, type, event) => {
  phoneWith(new Response('code', { headers: { 'content-type': type } }), event);
  await expect(CardReader.load(() => {})).rejects.toThrow();
});
