import { computed, effect, signal } from '@preact/signals';
import type { AppSettings } from '../../core/SettingsStore';
import './global.css';
import { paletteOf } from './paletteOf';
import { ThemeRegistry } from './ThemeRegistry';

export const themeRegistry = new ThemeRegistry();

interface ThemeSource {
  readonly appSettings: Pick<AppSettings, 'theme' | 'darkMode'>;
}

/** Draws the app as the settings say, from now on: also when they change, or the phone does between day and night. */
export function followTheme(settings: ThemeSource): void {
  const phone = matchMedia('(prefers-color-scheme: dark)');
  const phoneIsDark = signal(phone.matches);
  phone.addEventListener('change', () => {
    phoneIsDark.value = phone.matches;
  });
  const theme = computed(() => settings.appSettings.theme);
  const mode = computed(() => settings.appSettings.darkMode);
  effect(() => paint(theme.value, mode.value === 'SYSTEM' ? phoneIsDark.value : mode.value === 'DARK'));
}

function paint(theme: string, isDark: boolean): void {
  const palette = paintPart(document.documentElement, theme, isDark);
  for (const bar of document.querySelectorAll('meta[name="theme-color"]')) {
    bar.setAttribute('content', palette['--color-background'] ?? '');
  }
}

/** For a part of the app that is drawn in another mode than the rest. An unknown theme gives the brand's colours. */
export function paintPart(part: HTMLElement, theme: string, isDark: boolean): Record<string, string> {
  const palette = paletteOf(themeRegistry.themeForKey(theme), isDark);
  for (const [name, color] of Object.entries(palette)) part.style.setProperty(name, color);
  part.dataset.mode = isDark ? 'dark' : 'light';
  return palette;
}
