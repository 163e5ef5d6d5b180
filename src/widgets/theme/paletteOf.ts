import type { ColorScheme } from './ColorScheme';
import { contrast, mix, READABLE, READABLE_LARGE, readableOn } from './readableColors';

export const LIGHT = { surface: '#ffffff', onSurface: '#151a2d', background: '#f6f9fc' };
export const DARK = { surface: '#1c2026', onSurface: '#f2f4f7', background: '#12151a' };

/** How much of the primary colour is in the ground of what is chosen, as the style sheets mix it. */
export const SOFT = 0.12;

/** A scheme's colours together with those of the light or the dark mode, as the style sheets name them. */
export function paletteOf(scheme: ColorScheme, isDark: boolean): Record<string, string> {
  const ground = isDark ? DARK : LIGHT;
  const roles = { ...(isDark ? forDarkMode(scheme) : scheme), ...ground };
  const grounds = [ground.surface, ground.background].flatMap((plain) => [
    plain,
    mix(plain, roles.primary, SOFT),
  ]);
  const palette = {
    ...roles,
    primaryText: grounds.reduce((color, beneath) => readableOn(beneath, color), roles.primary),
    primaryButton: readableOn(roles.onPrimary, roles.primary, READABLE_LARGE),
    primaryGround: readableOn(roles.onPrimary, roles.primary),
  };
  return Object.fromEntries(
    Object.entries(palette).map(([role, color]) => [
      `--color-${role.replace(/[A-Z]/g, '-$&').toLowerCase()}`,
      color,
    ]),
  );
}

/** Schemes are made for white surfaces: on dark ones their colours must be lighter, and the text on them darker. */
function forDarkMode(scheme: ColorScheme): ColorScheme {
  const primary = readableOn(DARK.surface, scheme.primary);
  const tertiary = readableOn(DARK.surface, scheme.tertiary);
  const error = readableOn(DARK.surface, scheme.error);
  return {
    ...scheme,
    primary,
    onPrimary: textOn(primary, scheme.onPrimary),
    tertiary,
    onTertiary: textOn(tertiary, scheme.onTertiary),
    error,
    onError: textOn(error, scheme.onError),
  };
}

function textOn(color: string, wanted: string): string {
  return contrast(color, wanted) >= READABLE ? wanted : DARK.background;
}
