import type { ComponentChild } from 'preact';
import { Spinner } from '../../widgets/wait/Spinner';
import type { PromotedItem } from '../ads/PromotedItem';
import { ProfitItemView, type ProfitItemViewProps } from './ProfitItemView';
import { PromotedItemCard } from './PromotedItemCard';
import { useOffers } from './useOffers';

interface AdZoneProps extends Omit<ProfitItemViewProps, 'items'> {
  /** Called when the zone is first drawn, and after a change of language. */
  load: () => Promise<readonly PromotedItem[]>;
  /** Stand before whatever the operator promotes. */
  fixedItems?: readonly ComponentChild[];
}

/** The place of a page where the operator promotes offers. Without any, it takes no room. */
export function AdZone({ load, fixedItems = [], ...look }: AdZoneProps) {
  const ads = useOffers(load);
  if (!ads && !fixedItems.length) return <Spinner />;
  const cards = (ads ?? []).map((ad, index) => <PromotedItemCard key={index} item={ad} />);
  const items = [...fixedItems, ...cards];
  return items.length ? <ProfitItemView {...look} items={items} /> : null;
}
