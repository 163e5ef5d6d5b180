import type { Service } from '../../catalogue/services/Service';
import { normalizeSearchText } from '../../core/values/searchText';
import { searchedName } from './searchedName';

/**
 * Tells which services a search is for. A name may hold each of its words anywhere, what else people call the service
 * only where a word begins: a chat is no "achat".
 */
export function serviceMatcher(search: string): (service: Service) => boolean {
  const words = search.split(/\s+/).map(normalizeSearchText).filter(Boolean);
  return (service) => {
    const name = searchedName(service);
    const others = (service.tags ?? []).flatMap(fromEachWordOn);
    return words.every((word) => name.includes(word) || others.some((text) => text.startsWith(word)));
  };
}

function fromEachWordOn(text: string): string[] {
  return [...text.matchAll(/[\p{L}\d]+/gu)].map(({ index }) => normalizeSearchText(text.slice(index)));
}
