import { expect, test } from 'vitest';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { Stories } from './Stories';

test('a story without slides shows its own picture, not an empty page', async () => {
  const { api } = fakeBackend({ '/stories': [] });
  const stories = new Stories(api, await signedInStore(), { currentLanguage: 'fr' } as never);
  const story = { id: 1, kind: 'IMAGE', media: 'a.png' } as const;
  const slides = stories.slidesOf(story);
  await expect.poll(() => slides.value).toEqual([story]);
});
