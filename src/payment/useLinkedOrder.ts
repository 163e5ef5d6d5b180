import { useRef } from 'preact/hooks';
import { container } from '../core/Container';
import { joinQuery, queryText, readQuery, splitAddress } from '../core/navigation/address';
import { Navigator } from '../core/navigation/Navigator';
import type { Texts } from '../core/navigation/route';
import { useEntry } from '../widgets/stack/EntryContext';

/**
 * What a link asks a payment to begin with, for the form to take when it opens. It is given once and leaves the
 * address: neither a reload nor a second look at the form may bring a payment back that has been made.
 */
export function useLinkedOrder(query: Texts): () => Texts {
  const { id, address } = useEntry();
  const order = useRef(query);
  return () => {
    const given = order.current;
    order.current = {};
    if (Object.keys(given).length) container.get(Navigator).rewriteAddress(id, without(given, address));
    return given;
  };
}

function without(order: Texts, address: string): string {
  const { path, query } = splitAddress(address);
  const rest = Object.entries(readQuery(query)).filter(([name]) => !(name in order));
  return joinQuery(path, queryText(Object.fromEntries(rest)));
}
