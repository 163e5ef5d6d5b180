import { expect, it, vi } from 'vitest';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { AdFiles } from './AdFiles';

it('fetches each file once, also when another has the same name, and keeps the last ten', async () => {
  const downloadBytes = vi.fn(async (url: string) => ({
    data: new TextEncoder().encode(url),
    contentType: 'audio/wav',
  }));
  const store = new MemoryJsonStore();
  const play = async (source: string) => {
    // Each start of the app has a new one.
    const address = await new AdFiles({ downloadBytes } as never, store).cacheAdFile(source);
    return (await fetch(address)).text();
  };
  const [one, other] = ['https://a.example/clip.wav?v=2', 'https://b.example/clip.wav'];
  expect([await play(one), await play(one), await play(other)]).toEqual([one, one, other]);
  expect(downloadBytes.mock.calls.flat()).toEqual([one, other]);
  expect([...store.values.keys()]).toEqual(['ad_clip.wav', 'ads']);
  for (let day = 1; day <= 12; day++) await play(`https://a.example/${day}.wav`);
  expect([...store.values.keys()].filter((name) => name !== 'ads')).toHaveLength(10);

  store.read = async () => {
    throw new Error('The phone keeps nothing');
  };
  expect(await play(one)).toBe(one);

  downloadBytes.mockResolvedValueOnce({ error: 'Offline' } as never);
  const files = new AdFiles({ downloadBytes } as never, store);
  await expect(files.cacheAdFile(one)).rejects.toThrow('Offline');
  expect(await files.cacheAdFile(one)).toContain('blob:');
});
