import { readFileSync } from 'node:fs';

/** Sky, sun and hill of the places where products stand. */
const GROUNDS = {
  peach: ['#ffe3d2', '#ffc9a3', '#f9b584'],
  mint: ['#dff2e4', '#bfe6cf', '#a3d6b4'],
  sky: ['#dceef7', '#b8dff0', '#9accdf'],
  sand: ['#fdeecb', '#fadb9a', '#f2c878'],
  lilac: ['#e9e4f6', '#d2c8ee', '#bbaee0'],
  night: ['#20264d', '#4a4fa3', '#151a2d'],
} as const;

export type Ground = keyof typeof GROUNDS;

export interface PictureOrder {
  /** A file of `drawings/`. */
  drawing: string;
  /** Of what stands in the picture, where its drawing leaves that open. */
  colour?: string;
  ground: Ground;
  /** Half as wide again: for programmes and places, which need more around them than things do. */
  isWide?: boolean;
}

/** The photograph of a product, so to speak. All are taken in front of the same woven sun. */
export function drawPicture({ drawing, colour, ground, isWide = false }: PictureOrder): string {
  const [sky, sun, hill] = GROUNDS[ground];
  const frame = isWide ? '-60 0 320 200' : '0 0 200 200';
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${frame}">
  <path fill="${sky}" d="M-60 0h320v200H-60z"/>
  ${wovenSun(sun)}
  <path fill="${hill}" d="M-60 166q160-34 320 0v34H-60z"/>
  ${readDrawing(drawing, colour)}
</svg>`;
}

export interface Banner {
  title: string;
  line: string;
  drawing: string;
  colours: readonly [from: string, to: string];
}

/** A poster, as wide as the phone. */
export function drawBanner({ title, line, drawing, colours: [from, to] }: Banner): string {
  const text = 'x="22" fill="#fff" font-family="system-ui, Roboto, sans-serif"';
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 366 160">
  <linearGradient id="ground" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>
  <path fill="url(#ground)" d="M0 0h366v160H0z"/>
  <g transform="translate(136 20) scale(1.05)" opacity=".25">${wovenSun('#fff')}</g>
  <svg x="218" y="8" width="144" height="144" viewBox="0 0 200 200">${readDrawing(drawing)}</svg>
  <text y="66" font-size="21" font-weight="700" ${text}>${title}</text>
  <text y="92" font-size="14" ${text}>${line}</text>
</svg>`;
}

function wovenSun(colour: string): string {
  return `<g fill="none" stroke="${colour}"><circle cx="146" cy="62" r="61" stroke-width="6"/><circle cx="146" cy="62" r="48" stroke-width="12" stroke-dasharray="12.6 12.5"/><circle cx="146" cy="62" r="35" stroke-width="5"/><circle cx="146" cy="62" r="22" stroke-width="11" stroke-dasharray="11.5"/></g>`;
}

function readDrawing(name: string, colour?: string): string {
  const drawing = readFileSync(new URL(`drawings/${name}.svg`, import.meta.url), 'utf8');
  return colour ? `<g style="--colour:${colour}">${drawing}</g>` : drawing;
}
