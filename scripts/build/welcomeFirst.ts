import { createServer, type Plugin } from 'vite';
import type * as Drawing from './drawWelcomePage.tsx';
import { firstLanguage } from './ownSettings.ts';
import { type Language, languageFile, readTextTables } from './textFiles.ts';

/**
 * Puts the welcome page into the app's own, as a drawing without life: on a slow network newcomers see it long before
 * the app can draw anything itself. `public/welcome.js` decides who gets it; its picture comes with the first files.
 */
export function welcomeFirst(): Plugin {
  let language: Language;
  return {
    name: 'yondo:welcome-first',
    apply: 'build',
    configResolved({ mode }) {
      language = firstLanguage(mode);
    },
    transformIndexHtml: {
      order: 'post',
      handler: async (html) => {
        const { page, darkColors } = await drawPage(language);
        const style = `@media (prefers-color-scheme: dark) { #welcome { ${darkColors} } }`;
        const [, picture] = / src="([^"]+)"/.exec(page) ?? [];
        const preload = `<link rel="preload" href="${picture}" as="image" />`;
        const welcome = `<style>${style}</style><template id="drawn">${page}</template>`;
        return html
          .replace('/i18n/fr.json', `/i18n/${language}.json`)
          .replace('</title>', `</title>\n    ${preload}`)
          .replace('</body>', `  ${welcome}\n    <script src="/welcome.js" async></script>\n  </body>`);
      },
    },
  };
}

/** Only a server of Vite's reads our sources as they are, style sheets included. */
async function drawPage(language: Language): Promise<ReturnType<(typeof Drawing)['drawWelcomePage']>> {
  const server = await createServer({
    configFile: false,
    appType: 'custom',
    logLevel: 'warn',
    server: { middlewareMode: true, hmr: false, ws: false, watch: null },
    optimizeDeps: { noDiscovery: true },
  });
  try {
    const drawing = (await server.ssrLoadModule('/scripts/build/drawWelcomePage.tsx')) as typeof Drawing;
    return drawing.drawWelcomePage(languageFile([...readTextTables().values()], language));
  } finally {
    await server.close();
  }
}
