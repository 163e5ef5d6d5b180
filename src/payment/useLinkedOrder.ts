import { useRef } from 'preact/hooks';
import { container } from '../core/Container';
import { joinQuery, queryText, splitAddress } from '../core/navigation/address';
import { Navigator } from '../core/navigation/Navigator';
import type { Texts } from '../core/navigation/route';
import { useEntry } from '../widgets/stack/EntryContext';

/**
 * What a link asks a payment to begin with, for the form to take when it opens. It is given once and leaves the
 * address: neither a reload nor a second look at the form may bring a payment back that has been made. Only what says
 * which form it is stays.
 */
export function useLinkedOrder(query: Texts, staying: readonly string[] = []): () => Texts {
  const { address } = useEntry();
  const order = useRef(query);
  return () => {
    const given = order.current;
    order.current = {};
    if (!Object.keys(given).length) return given;
    const kept = Object.entries(given).filter(([name]) => staying.includes(name));
    const { path } = splitAddress(address);
    container.get(Navigator).rewriteAddress(joinQuery(path, queryText(Object.fromEntries(kept))));
    return given;
  };
}
