import { type Service, serviceName } from '../../catalogue/services/Service';
import { normalizeSearchText } from '../../core/values/searchText';

/** How the search reads a name. A blank stays between its words: "Eau et électricité" is nothing about "télé". */
export function searchedName(service: Service): string {
  return serviceName(service).split(/\s+/).map(normalizeSearchText).filter(Boolean).join(' ');
}
