// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { StoreData } from '../StoreData';
import { TranslationLoader } from './TranslationLoader';
import { setTexts, translate } from './translate';

const INSTALLED = {
  'fr.json': '{"A": {"TITLE": "Titre", "ONLY_FR": "Seulement ici"}}',
  'en.json': '{"A": {"TITLE": "Title"}}',
};
const SIGN_IN_PAGE = '<html>Welcome to the free Wi-Fi</html>';

let device: MemoryJsonStore;

beforeEach(() => {
  device = new MemoryJsonStore();
  setTexts({});
});
afterEach(() => void vi.useRealTimers());

/** Loads a language as a start of the app does, and waits for what the back end sends meanwhile. */
async function start(
  language: string,
  sent: Record<string, string> = {},
  installed: Record<string, string | Promise<string>> = INSTALLED,
): Promise<void> {
  const storeData = new StoreData(device, {} as DeviceVault);
  const loader = new TranslationLoader(
    storeData,
    {
      installed: async (name) => installed[name],
      fetched: async (code) => sent[code],
    },
    'fr',
  );
  await loader.loadLanguage(language);
}

const arrived = () => new Promise((resolve) => setTimeout(resolve, 5));

it('finds texts by dotted keys and fills their gaps', () => {
  setTexts({ PAGE: { SUM: '{AMOUNT} sur {TOTAL}, {AMOUNT} !', PART: { DEEP: 'x' } }, CLOSE: 'Fermer' });
  expect(translate('PAGE.SUM', { params: { AMOUNT: '$&', TOTAL: 9 } })).toBe('$& sur 9, $& !');
  expect(translate('PAGE.SUM', { params: { TOTAL: 9 } })).toBe('{AMOUNT} sur 9, {AMOUNT} !');
  for (const missing of ['PAGE.NONE', 'PAGE.PART', 'PAGE', 'CLOSE.MORE', 'constructor', '']) {
    expect(translate(missing)).toBe(missing);
    expect(translate(missing, { fallbackKey: 'CLOSE' })).toBe('Fermer');
  }
  expect(translate('NONE', { fallbackKey: 'NOR_THIS' })).toBe('NOR_THIS');
});

it('has another word for one than for several', () => {
  setTexts({ POINTS: '{X} {X|point|points} en {D} {D|jour|jours}' });
  expect(translate('POINTS', { params: { X: '1', D: 2 } })).toBe('1 point en 2 jours');
  expect(translate('POINTS', { params: { X: '1 001', D: 1 } })).toBe('1 001 points en 1 jour');
  const none = (language: string) => {
    setTexts({ POINTS: '{X} {X|point|points}' }, language);
    return translate('POINTS', { params: { X: 0 } });
  };
  expect([none('fr'), none('en')]).toEqual(['0 point', '0 points']);
});

it('shows the installed texts, with the default language beneath, when there is no network', async () => {
  await start('en');
  expect(translate('A.TITLE')).toBe('Title');
  expect(translate('A.ONLY_FR')).toBe('Seulement ici');
});

it('shows what the back end sends at the first start, and a newer text from the next start on', async () => {
  await start('fr', { fr: '{"A": {"TITLE": "Nouveau"}}' });
  await arrived();
  expect(translate('A.TITLE')).toBe('Nouveau');
  expect(translate('A.ONLY_FR')).toBe('Seulement ici');
  await start('fr', { fr: '{"A": {"TITLE": "Plus nouveau"}}' });
  await arrived();
  expect(translate('A.TITLE')).toBe('Nouveau');
  await start('fr');
  expect(translate('A.TITLE')).toBe('Plus nouveau');
});

it('waits for the installed texts however late they come: the few that are newer don’t stand in for them', async () => {
  vi.useFakeTimers();
  device.values.set('_YONDO_TR__fr', '{"B": "neu"}');
  let arrive: (text: string) => void = () => {};
  const file = new Promise<string>((resolve) => {
    arrive = resolve;
  });
  const onStart = vi.fn();
  const started = start('fr', {}, { 'fr.json': file }).then(onStart);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(onStart).not.toHaveBeenCalled();
  arrive(INSTALLED['fr.json']);
  await started;
  expect([translate('A.TITLE'), translate('B')]).toEqual(['Titre', 'neu']);
});

it('keeps a text that the back end sends as something else', async () => {
  for (const title of [null, '', ' ', 5, ['Titre'], { SHORT: 'T' }]) {
    const fr = JSON.stringify({ A: { TITLE: title }, B: { C: 'neu' } });
    for (let visit = 0; visit < 2; visit++) {
      await start('fr', { fr });
      await arrived();
      expect([translate('A.TITLE'), translate('B.C')]).toEqual(['Titre', 'neu']);
    }
  }
  for (const group of [null, 'A', []]) {
    await start('fr', { fr: JSON.stringify({ A: group }) });
    await arrived();
    await start('fr');
    expect(translate('A.TITLE')).toBe('Titre');
  }
});

it('leaves aside a text without a place for what the app writes into it, in whichever language', async () => {
  const installed = {
    'fr.json': '{"A": {"FEE": "Frais {X}", "SUM": "{MIN} à {MAX}", "NAME": "Nom"}}',
    'en.json': '{"A": {"FEE": "Fee {X}", "NAME": "Name"}}',
  };
  const sent = '{"A": {"FEE": "Frais", "SUM": "{MAX} au plus, {MIN} au moins", "NAME": "Nom de {X}"}}';
  await start('fr', { fr: sent }, installed);
  await expect.poll(() => translate('A.SUM')).toBe('{MAX} au plus, {MIN} au moins');
  expect([translate('A.FEE'), translate('A.NAME')]).toEqual(['Frais {X}', 'Nom de {X}']);
  await start('en', { en: '{"A": {"FEE": "Only {X}"}}' }, installed);
  await expect.poll(() => translate('A.FEE')).toBe('Only {X}');
  expect(translate('A.NAME')).toBe('Name');
});

it('takes no page of a public network for texts, neither from the network nor from an old copy', async () => {
  device.values.set('_YONDO_TR__fr', SIGN_IN_PAGE);
  await start('fr', { fr: SIGN_IN_PAGE });
  await arrived();
  expect(translate('A.TITLE')).toBe('Titre');
});

it.each([
  ['yaml', 'A:\n  TITLE: Neu\n  SUM: "{X} : 5"'],
  ['xml', '<?xml version="1.0"?><root><A><TITLE>Neu</TITLE><SUM>{X} : 5</SUM></A></root>'],
  ['toml', '[A]\nTITLE = "Neu"\nSUM = "{X} : 5"'],
])('takes texts as %s, from the back end and beside the app', async (form, text) => {
  for (const [sent, installed] of [
    [{ fr: text }, INSTALLED],
    [{ fr: SIGN_IN_PAGE }, { [`fr.${form}`]: text }],
  ]) {
    setTexts({});
    device = new MemoryJsonStore();
    await start('fr', sent, installed);
    await expect.poll(() => translate('A.TITLE')).toBe('Neu');
    expect(translate('A.SUM', { params: { X: 1 } })).toBe('1 : 5');
  }
});
