import { renderToString } from 'preact-render-to-string';
import { WelcomePage } from '../../src/app/welcome/WelcomePage';
import { setTexts } from '../../src/core/translations/translate';
import { BRAND_SCHEME } from '../../src/widgets/theme/ColorScheme';
import { paletteOf } from '../../src/widgets/theme/paletteOf';

/** The welcome page as the app will draw it, and its colours at night. */
export function drawWelcomePage(texts: object): { page: string; darkColors: string } {
  setTexts(texts as Parameters<typeof setTexts>[0]);
  const colors = Object.entries(paletteOf(BRAND_SCHEME, true));
  return {
    page: renderToString(<WelcomePage />),
    darkColors: colors.map(([name, color]) => `${name}: ${color}`).join('; '),
  };
}
