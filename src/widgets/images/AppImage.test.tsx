// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, it, vi } from 'vitest';
import { networkReturns } from '../../backend/networkReturns';
import { container } from '../../core/Container';
import { AppImage } from './AppImage';
import { AssetPictures } from './AssetPictures';
import { initialsOf } from './ItemIcon';

const addressOf = vi.fn(async (name: string) => (name.includes('missing') ? null : `blob:${name}`));
container.bind(AssetPictures, () => ({ addressOf }) as unknown as AssetPictures);

/** What is drawn: the address of a picture, or the icon's drawing. */
async function draw(props: Parameters<typeof AppImage>[0]) {
  const place = document.createElement('div');
  await act(async () => render(<AppImage {...props} />, place));
  // The asset server answers after the first drawing.
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  const image = place.querySelector('img');
  const drawn = image?.getAttribute('src') ?? place.querySelector('use')?.getAttribute('href');
  return { drawn, image, place };
}

it.each([
  ['zui://icons/card.svg', 'blob:icons/card.svg'],
  ['zui://https://zui.example/card.svg', 'https://zui.example/card.svg'],
  ['zui://missing', '/assets/icons.svg#layout-grid'],
  ['icbank-FNB.jpg', 'blob:fnb.jpg'],
  ['icbank-missing.jpg', '/assets/v1/images/ic_bank.png'],
  ['icbank-../../etc.jpg', '/assets/v1/images/ic_bank.png'],
  ['https://Shop.example/Photo.JPG?Size=2', 'https://Shop.example/Photo.JPG?Size=2'],
  ['data:image/png;base64,AA==', 'data:image/png;base64,AA=='],
  ['assets/v1/svg/corvane-update.svg', '/assets/v1/svg/corvane-update.svg'],
  ['user-corvane.png', '/assets/v1/images/user-corvane.png'],
  ['../secret.png', undefined],
  ['corvane-bank', '/assets/icons.svg#landmark'],
  ['corvane-bank.svg', '/assets/icons.svg#landmark'],
  ['corvane-update', '/assets/v1/svg/corvane-update.svg'],
  ['../corvane-update', '/assets/icons.svg#image'],
  ['', undefined],
])('%s is drawn from %s', async (source, expected) => {
  expect((await draw({ source })).drawn).toBe(expected);
});

it.each([
  [{}, '20px', '20px'],
  [{ size: 40 }, '40px', '40px'],
  [{ width: 60 }, '60px', ''],
  [{ width: '100%', height: 80 }, '100%', '80px'],
])('with %o the place is %s by %s', async (given, width, height) => {
  const { image } = await draw({ source: 'photo.png', ...given });
  expect([image?.style.width, image?.style.height]).toEqual([width, height]);
});

it('a picture that fails gives its place to a sign', async () => {
  const { image, place } = await draw({ source: 'https://shop.example/a.png', size: 60, alt: 'Shoes' });
  await act(() => void image?.dispatchEvent(new Event('error')));
  const sign = place.querySelector('[role=img]');
  expect(sign?.getAttribute('aria-label')).toBe('Shoes');
  expect(sign?.getAttribute('style')).toContain('60px');
});

it('a picture that failed is tried again when there is a network again', async () => {
  const { image, place } = await draw({ source: 'https://shop.example/a.png' });
  await act(() => void image?.dispatchEvent(new Event('error')));
  expect(place.querySelector('img')).toBeNull();
  await act(() => void networkReturns.value++);
  expect(place.querySelector('img')?.getAttribute('src')).toBe('https://shop.example/a.png');

  addressOf.mockResolvedValueOnce(null);
  const logo = await draw({ source: 'zui://logo' });
  expect(logo.drawn).toBe('/assets/icons.svg#layout-grid');
  await act(() => void networkReturns.value++);
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  expect(logo.place.querySelector('img')?.getAttribute('src')).toBe('blob:logo');
});

it.each([
  [{ displayName: 'Naledi Kgosi', name: 'Other' }, 'NK'],
  [{ displayName: 'Naledi  Kgosi' }, 'N'],
  [{ name: ' Élodie ' }, 'É'],
  [{ name: '  ', msisdn: '71000001' }, ''],
  [{ name: '', msisdn: '71000001' }, '7'],
])('the initials of %o are "%s"', (contact, initials) => {
  expect(initialsOf(contact)).toBe(initials);
});
