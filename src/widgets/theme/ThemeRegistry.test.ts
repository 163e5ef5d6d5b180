import { describe, expect, it } from 'vitest';
import { BRAND_SCHEME } from './ColorScheme';
import { colorFromHex } from './colorFromHex';
import { paletteOf, SOFT } from './paletteOf';
import { contrast, mix, READABLE } from './readableColors';
import { ThemeRegistry } from './ThemeRegistry';

const row = (name: string, data: object, more: object = {}) => ({ name, selector: '.x', data, ...more });

function registryWith(rows: unknown): ThemeRegistry {
  const registry = new ThemeRegistry();
  registry.loadCustomThemes(JSON.stringify(rows));
  return registry;
}

describe('the operator’s themes', () => {
  it.each([
    ['#c60', '#cc6600'],
    ['cc6600', '#cc6600'],
    ['#80CC6600', '#cc660080'],
  ])('reads the colour %s', (text, color) => expect(colorFromHex(text)).toBe(color));

  it('adds a theme, with the brand’s colours where it names none', () => {
    const registry = registryWith([row('GREEN', { primary: '#0a0' })]);
    expect(registry.themeForKey('GREEN')).toEqual({ ...BRAND_SCHEME, primary: '#00aa00' });
  });

  it('removes a built-in theme, which then looks like the brand', () => {
    const registry = registryWith([row('PURPLE', {}, { disabled: true })]);
    expect([...registry.schemes.value.keys()]).toEqual(['CORVANE', 'BLUE']);
    expect(registry.themeForKey('PURPLE')).toBe(BRAND_SCHEME);
  });

  it.each([
    ['leaves out a theme with a bad colour', [row('BAD', { primary: 'red' }), row('GREEN', {})], ['GREEN']],
    ['stops at a row that is no theme', [row('GREEN', {}), { name: 'X' }, row('LATE', {})], ['GREEN']],
    ['takes nothing from what is no list', { name: 'GREEN' }, []],
  ])('%s', (_what, rows, added) => {
    expect([...registryWith(rows).schemes.value.keys()]).toEqual(['CORVANE', 'PURPLE', 'BLUE', ...added]);
  });
});

it.each(['#ff6600', '#9c27b0', '#2196f3', '#000000', '#ffffff'])(
  'words in %s can be read on what is chosen, too',
  (primary) => {
    for (const isDark of [false, true]) {
      const palette = paletteOf({ ...BRAND_SCHEME, primary }, isDark);
      const color = (role: string) => palette[`--color-${role}`] ?? '';
      for (const plain of ['surface', 'background']) {
        const ground = mix(color(plain), color('primary'), SOFT);
        expect(contrast(color('primary-text'), ground)).toBeGreaterThanOrEqual(READABLE);
      }
    }
  },
);

describe('dark mode', () => {
  it.each(['#ff6600', '#9c27b0', '#2196f3', '#000000', '#ffffff'])('keeps %s readable', (primary) => {
    const palette = paletteOf({ ...BRAND_SCHEME, primary }, true);
    const color = (role: string) => palette[`--color-${role}`] ?? '';
    const pairs = [
      ['primary', 'surface'],
      ['on-primary', 'primary'],
      ['error', 'surface'],
      ['on-error', 'error'],
      ['on-surface', 'surface'],
    ] as const;
    for (const [text, ground] of pairs) {
      expect(contrast(color(text), color(ground)), `${text} on ${ground}`).toBeGreaterThanOrEqual(READABLE);
    }
  });
});
