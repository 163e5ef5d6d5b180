import { type Point, placeOf, QUARTER, ROADS } from './streets';

const GROUNDS = ['#c8e6b0', '#c8e6b0', '#f0efd0', '#e6e0e6', '#f5e4d7', '#f5e4d7', '#a9d3e0'];
/** How far beyond the tile's edge something may lie whose line still reaches into it. */
const MARGIN = 60;

type Corners = readonly [Point, Point, Point, Point];

/** A piece of a made-up city without end, the same at every visit and every zoom: an SVG of 256 pixels. */
export function drawTile(zoom: number, x: number, y: number): string {
  const size = 2 ** (24 - zoom);
  const drawn = { grounds: '', lanes: '', streets: '', river: '', roads: '', names: '' };

  const place = (corner: Point): Point => {
    const [left, top] = placeOf(corner);
    return [Math.round(left - x * size), Math.round(top - y * size)];
  };
  const bend = (from: Point, to: Point) => {
    const [[a, b], [c, d]] = [place(from), place(to)];
    const [left, top] = place([(from[0] + to[0]) / 2, (from[1] + to[1]) / 2]);
    return `Q${2 * left - (a + c) / 2} ${2 * top - (b + d) / 2} ${c} ${d}`;
  };
  const line = (from: Point, to: Point) => `M${place(from)}${bend(from, to)}`;
  const isSeen = (corners: Corners) =>
    ([0, 1] as const).every((axis) => {
      const ends = corners.map((corner) => place(corner)[axis]);
      return Math.max(...ends) > -MARGIN && Math.min(...ends) < size + MARGIN;
    });

  /** Cuts a block in two until people can live in it. */
  const divide = (left: number, top: number, right: number, bottom: number, depth: number): void => {
    const corners: Corners = [
      [left, top],
      [right, top],
      [right, bottom],
      [left, bottom],
    ];
    if (!isSeen(corners) || depth > zoom - 10) return;
    const luck = random(left, top, depth);
    if (depth > 6 || (depth > 2 && luck < 0.08)) {
      const [first, second, third, fourth] = corners;
      const edge = bend(first, second) + bend(second, third) + bend(third, fourth) + bend(fourth, first);
      const color = GROUNDS[Math.floor(luck * 50)];
      if (color) drawn.grounds += `<path fill="${color}" d="M${place(first)}${edge}"/>`;
      return;
    }
    const part = 0.35 + 0.3 * random(top, left, depth);
    const isWide = right - left > bottom - top;
    const across = isWide ? left + (right - left) * part : left;
    const down = isWide ? top : top + (bottom - top) * part;
    drawn[depth < 2 ? 'streets' : 'lanes'] += line([across, down], isWide ? [across, bottom] : [right, down]);
    divide(left, top, isWide ? across : right, isWide ? bottom : down, depth + 1);
    divide(across, down, right, bottom, depth + 1);
  };

  const first = (tile: number) => Math.floor((tile * size) / QUARTER) - 1;
  for (let row = first(y); row < first(y + 1) + 3; row++) {
    for (let column = first(x); column < first(x + 1) + 3; column++) {
      divide(column, row, column + 1, row + 1, 0);
      const road = line([column, row], [column + 1, row]);
      if (zoom > 12 || row % 4 === 0) drawn.roads += road;
      if (zoom > 12 || column % 3 === 0) drawn.roads += line([column, row], [column, row + 1]);
      if (column % 7 === 0) drawn.river += line([column + 0.4, row], [column + 0.4, row + 1]);
      const id = `${column}-${row}`;
      const name = `<textPath href="#${id}" startOffset="50%">${ROADS[row % ROADS.length]}</textPath>`;
      if (zoom > 14)
        drawn.names += `<path id="${id}" fill="none" d="${road}"/><text dy=".35em">${name}</text>`;
    }
  }

  const stroke = (path: string, color: string, width: number, dashes = '') =>
    `<path fill="none" d="${path}" stroke="${color}" stroke-width="${(Math.max(width * 1.5 ** (zoom - 16), 0.6) * size) / 256}" stroke-dasharray="${dashes}"/>`;
  const { grounds, lanes, streets, river, roads, names } = drawn;
  const houses = zoom > 15 ? stroke(lanes, '#dfd5c9', 26, '9 4') + stroke(lanes, '#f2efe9', 12) : '';
  return `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="0 0 ${size} ${size}">
<path fill="#f2efe9" d="M0 0h${size}v${size}H0z"/>${houses}${grounds}
${stroke(lanes, '#d3cec6', 7)}${stroke(streets, '#cfc8bd', 10)}${stroke(lanes, '#fff', 5.5)}${stroke(streets, '#fff', 8)}
${stroke(river, '#a9d3e0', 34)}${stroke(roads, '#d9a860', 14)}${stroke(roads, '#fbdc9a', 12)}
<g fill="#444" font-family="sans-serif" font-size="${size / 23}" text-anchor="middle">${names}</g></svg>`;
}

function random(...seeds: number[]): number {
  const sum = seeds.reduce((all, seed, index) => all + seed * (12.9898 + 65.27 * index), 1);
  const value = Math.sin(sum) * 43758.5453;
  return value - Math.floor(value);
}
