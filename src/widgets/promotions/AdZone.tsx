import type { ComponentChild } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import { Spinner } from '../wait/Spinner';
import { ProfitItemView, type ProfitItemViewProps } from './ProfitItemView';
import { PromotedItemCard } from './PromotedItemCard';
import type { PromotedItem } from './performItemActions';

interface AdZoneProps extends Omit<ProfitItemViewProps, 'items'> {
  /** Called once, when the zone is first drawn. */
  load: () => Promise<readonly PromotedItem[]>;
  /** Stand before whatever the operator promotes. */
  fixedItems?: readonly ComponentChild[];
  onCount?: (count: number) => void;
}

/** The place of a page where the operator promotes offers. Without any, it takes no room. */
export function AdZone({ load, fixedItems = [], onCount, ...look }: AdZoneProps) {
  const [ads, setAds] = useState<readonly PromotedItem[]>();
  useEffect(() => {
    load().then(
      (found) => {
        onCount?.(found.length);
        setAds(found);
      },
      (error) => {
        debugLog('The offers of a page could not be loaded', error);
        setAds([]);
      },
    );
  }, []);
  if (!ads && !fixedItems.length) return <Spinner />;
  const cards = (ads ?? []).map((ad, index) => <PromotedItemCard key={index} item={ad} />);
  const items = [...fixedItems, ...cards];
  return items.length ? <ProfitItemView {...look} items={items} /> : null;
}
