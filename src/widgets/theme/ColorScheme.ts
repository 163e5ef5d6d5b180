import { colorFromHex } from './colorFromHex';

/** The colours that a theme may choose. Surfaces and the text on them belong to the light or the dark mode. */
export interface ColorScheme {
  primary: string;
  onPrimary: string;
  secondary: string;
  onSecondary: string;
  tertiary: string;
  onTertiary: string;
  error: string;
  onError: string;
}

export const BRAND_SCHEME: ColorScheme = {
  primary: '#ff6600',
  onPrimary: '#ffffff',
  secondary: '#00000000',
  onSecondary: '#ffffff',
  tertiary: '#179af1',
  onTertiary: '#ffffff',
  error: '#cd3c14',
  onError: '#ffffff',
};

/** Roles that the data doesn't name are the brand's. Fails on a colour that can't be read. */
export function readColorScheme(data: Readonly<Record<string, string>>): ColorScheme {
  const scheme = { ...BRAND_SCHEME };
  for (const role of Object.keys(scheme) as (keyof ColorScheme)[]) {
    scheme[role] = colorFromHex(data[role]) ?? scheme[role];
  }
  return scheme;
}
