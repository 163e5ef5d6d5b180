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

/** An unknown theme gives the brand's colours. */
function paint(theme: string, isDark: boolean): void {
  const root = document.documentElement;
  const palette = paletteOf(themeRegistry.themeForKey(theme), isDark);
  for (const [name, color] of Object.entries(palette)) root.style.setProperty(name, color);
  root.dataset.mode = isDark ? 'dark' : 'light';
  for (const bar of document.querySelectorAll('meta[name="theme-color"]')) {
    bar.setAttribute('content', palette['--color-background'] ?? '');
  }
}
