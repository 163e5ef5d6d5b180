import { effect, signal } from '@preact/signals';
import type { AppSettings, DarkMode } from '../../core/SettingsStore';
import './global.css';
import { paletteOf } from './paletteOf';
import { ThemeRegistry } from './ThemeRegistry';

export const themeRegistry = new ThemeRegistry();

const activeTheme = signal('');
const activeMode = signal<DarkMode>('SYSTEM');

/** Draws the app in the customer's theme from now on, also when the phone changes between day and night. */
export function startTheme({ theme, darkMode }: Pick<AppSettings, 'theme' | 'darkMode'>): void {
  switchTheme(theme);
  switchDarkMode(darkMode);
  const phone = matchMedia('(prefers-color-scheme: dark)');
  const phoneIsDark = signal(phone.matches);
  phone.addEventListener('change', () => {
    phoneIsDark.value = phone.matches;
  });
  effect(() => paint(activeMode.value === 'SYSTEM' ? phoneIsDark.value : activeMode.value === 'DARK'));
}

/** An unknown key gives the brand's colours. */
export function switchTheme(key: string): void {
  activeTheme.value = key;
}

export function switchDarkMode(mode: DarkMode): void {
  activeMode.value = mode;
}

function paint(isDark: boolean): void {
  const root = document.documentElement;
  const palette = paletteOf(themeRegistry.themeForKey(activeTheme.value), isDark);
  for (const [name, color] of Object.entries(palette)) root.style.setProperty(name, color);
  root.dataset.mode = isDark ? 'dark' : 'light';
  for (const bar of document.querySelectorAll('meta[name="theme-color"]')) {
    bar.setAttribute('content', palette['--color-background'] ?? '');
  }
}
