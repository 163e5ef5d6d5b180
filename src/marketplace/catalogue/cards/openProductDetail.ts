import { openRoute } from '../../../core/navigation/navigation';
import type { PhysicalShop } from '../products/PhysicalShop';

/** Whatever is of another kind is shown as a thing. */
const PAGES: Readonly<Record<string, string>> = { SVA: 'detailed-sva', TICKET: 'detailed-ticket' };

export function productAddress({ id, typeProduct }: PhysicalShop): string {
  return `/marketplace/${PAGES[typeProduct] ?? 'detailed-physical-shop'}/${id}`;
}

/** The page of a product shows at once what the list before it knows. */
export function openProductDetail(product: PhysicalShop): Promise<unknown> {
  return openRoute(productAddress(product), { arguments: product });
}
