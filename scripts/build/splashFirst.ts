import type { Plugin } from 'vite';

/**
 * Moves the app's style sheet from the page's head to where the script stands: a browser paints nothing before the
 * sheets in the head have arrived, and the splash doesn't need this one.
 */
export function splashFirst(): Plugin {
  return {
    name: 'yondo:splash-first',
    transformIndexHtml: {
      order: 'post',
      handler: (html) => {
        const files = [
          ...html.matchAll(/\s*<(link rel="stylesheet"|script type="module")[^>]*>(<\/script>)?/g),
        ];
        const [script = '', ...sheets] = files.map(([tag]) => tag);
        const bare = [script, ...sheets].reduce((rest, tag) => rest.replace(tag, ''), html);
        return bare.replace('</body>', `${sheets.join('')}${script}\n  </body>`);
      },
    },
  };
}
