import type { Service } from '../../catalogue/services/Service';
import { normalizeSearchText } from '../../core/values/searchText';
import { searchedName } from './searchedName';

const MOST = 10;
const MOST_WORDS = 20;
/** Shorter words say nothing about what somebody wants. */
const LEAST_LENGTH = 3;
const CLOSE = 5;
const FAR = 1000;

/** The services whose names are closest to what somebody has said, the best first. */
export function rankServices(services: readonly Service[], request: string): readonly Service[] {
  const words = request
    .split(/\s+/)
    .map(normalizeSearchText)
    .filter(({ length }) => length >= LEAST_LENGTH)
    .slice(0, MOST_WORDS);
  return services
    .map((service) => {
      const name = searchedName(service);
      return { service, distance: words.reduce((product, word) => product * distanceOf(word, name), 1) };
    })
    .sort((one, other) => one.distance - other.distance)
    .slice(0, MOST)
    .map(({ service }) => service);
}

function distanceOf(word: string, name: string): number {
  if (word === name) return 0;
  if (name.includes(word)) return 1;
  const distance = editDistance(word, name);
  // As many changes as there are letters make any word of any other.
  return distance < Math.min(CLOSE, word.length) ? distance : FAR;
}

/** How many letters have to be put in, taken out or changed to make one text of the other. */
export function editDistance(one: string, other: string): number {
  let row = Array.from({ length: other.length + 1 }, (_, place) => place);
  for (const [index, letter] of [...one].entries()) {
    const next = [index + 1];
    for (let place = 0; place < other.length; place++) {
      const changed = row[place]! + Number(letter !== other[place]);
      next.push(Math.min(next[place]! + 1, row[place + 1]! + 1, changed));
    }
    row = next;
  }
  return row.at(-1)!;
}
