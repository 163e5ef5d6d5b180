import { readFileSync } from 'node:fs';
import iconTable from '../../src/widgets/icons/icons.json' with { type: 'json' };

const ICON_SET = 'node_modules/lucide-static/icons';

/** One picture file that holds each drawing which the app's icon table names. */
export function iconSprite(): string {
  const drawings = new Set<string>(Object.values(iconTable));
  const symbols = [...drawings].sort().map((name) => {
    const svg = readFileSync(`${ICON_SET}/${name}.svg`, 'utf8');
    const shapes = svg.slice(svg.indexOf('>', svg.indexOf('<svg')) + 1, svg.indexOf('</svg>'));
    return `<symbol id="${name}" viewBox="0 0 24 24">${shapes.replace(/\s+/g, ' ').trim()}</symbol>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg">${symbols.join('')}</svg>`;
}
