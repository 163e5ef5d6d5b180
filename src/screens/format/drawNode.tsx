import type { VNode } from 'preact';
import { isRecord } from '../../core/values/fieldReaders';
import { tellOfElement } from '../authors/tellAuthor';
import type { ScreenKind } from './kind';
import type { Place } from './Place';

const kinds = new Map<string, ScreenKind>();

/** From now on elements of these types are drawn by them. */
export function registerKinds(rows: Readonly<Record<string, ScreenKind>>): void {
  for (const [type, kind] of Object.entries(rows)) kinds.set(type, kind);
}

export function kindOf({ type }: { type?: unknown }): ScreenKind | undefined {
  return kinds.get(String(type));
}

/** Draws an element of a screen. One that can't be drawn leaves no gap, unless there is something to show instead. */
export function drawNode(
  node: unknown,
  place: Place,
  key?: string | number,
  instead: VNode | null = null,
): VNode | null {
  if (!isRecord(node) || typeof node.type !== 'string') return instead;
  const Kind = kinds.get(node.type);
  if (Kind) return <Kind key={key} node={node} place={place} instead={instead} />;
  if (import.meta.env.DEV) tellOfElement(place.context.data.page.code, node, 'there is no such element');
  return instead;
}

export function drawNodes(nodes: readonly unknown[], place: Place): (VNode | null)[] {
  return nodes.map((node, index) => drawNode(node, place, index));
}
