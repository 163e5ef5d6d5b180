import { container } from '../../core/Container';
import { MiniServices } from '../MiniServices';
import { hubsOf } from './hubs';

/** The ids of a service, or of a published page, and of all that it belongs to, the nearest first. */
export function withOwners(id: string): readonly string[] {
  const published = container.get(MiniServices);
  const owners = [...published.ownersOf(id), ...hubsOf(id, published.menusOf(id))];
  return [id, ...owners.flatMap(withOwners)];
}
