import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { useLoadedAgain } from '../../widgets/stack/useLoadedAgain';
import { useStore } from '../../widgets/useStore';
import type { PromotedItem } from '../ads/PromotedItem';

/**
 * What the operator promotes in one place, anew when the customer chooses another language. Nothing while it is on its
 * way; what can't be had is empty, since nobody misses it.
 */
export function useOffers(load: () => Promise<readonly PromotedItem[]>): readonly PromotedItem[] | undefined {
  const { currentLanguage } = container.get(SettingsStore);
  const offers = useStore(() => new Loaded(load));
  useEffect(() => void offers.load(), [offers, currentLanguage]);
  useLoadedAgain(offers);
  return offers.value ?? (offers.problem === undefined ? undefined : []);
}
