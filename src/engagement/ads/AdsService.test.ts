import { expect, it } from 'vitest';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { AdsService } from './AdsService';

it('asks for the ads of a place once, and again after a failure, for another line or in another language', async () => {
  const { api, answers, calls } = fakeBackend({ '/ads': new Error('offline') });
  const storeData = await signedInStore();
  const settings = { currentLanguage: 'fr' };
  const ads = new AdsService(api, storeData, settings);
  await expect(ads.getAds(4, 'ZMY_BOTTOM')).rejects.toThrow('offline');
  answers['/ads'] = [
    { title: 'Offre', media: 'a.png', endDate: '2026-03-12', action: 'page:internal:/zmy/cashin' },
    { action: { ussd: '*123#' } },
    // Nothing to tap, and nothing to share.
    { action: '', extra: {} },
  ];
  const found = await ads.getAds(4, 'ZMY_BOTTOM');
  expect(found).toMatchObject([
    {
      title: 'Offre',
      media: 'a.png',
      endDate: new Date(2026, 2, 12),
      action: { page: { internal: '/zmy/cashin' } },
    },
    { action: { ussd: '*123#' } },
    { action: undefined, extra: undefined },
  ]);
  expect(await ads.getAds(4, 'ZMY_BOTTOM')).toBe(found);
  await ads.getAds(1, 'ZMY_BOTTOM');
  await storeData.changeLine('71000004');
  await ads.getAds(1, 'ZMY_BOTTOM');
  settings.currentLanguage = 'en';
  await ads.getAds(1, 'ZMY_BOTTOM');
  expect(calls.map(({ query }) => query?.count)).toEqual([4, 4, 1, 1, 1]);
});

it('reads the offer of an ad again, however often it is tapped', async () => {
  const plan = { title: '1 Go pour 5 P', action: { ipp: 'P1' }, extra: { to: '71000001' } };
  const { api, answers } = fakeBackend({ '/ads': [{ title: 'Autre' }, plan] });
  const ads = new AdsService(api, await signedInStore(), { currentLanguage: 'fr' });
  const shown = (await ads.getAds(4, 'ZMY_BOTTOM'))[1]!;
  answers['/ads'] = [{ ...plan, title: '1 Go pour 50 P' }];
  for (let tap = 0; tap < 2; tap++)
    expect(await ads.readAgain(shown)).toMatchObject({ title: '1 Go pour 50 P' });
  answers['/ads'] = [{ title: 'Autre' }];
  expect(await ads.readAgain(shown)).toBeUndefined();
});
