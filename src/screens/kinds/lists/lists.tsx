import type { CSSProperties } from 'preact';
import { useEffect, useMemo, useRef } from 'preact/hooks';
import { Spinner } from '../../../widgets/wait/Spinner';
import { boolean, insets, node, nodes, number, or, required, script, text } from '../../format/attributes';
import { drawNode, drawNodes } from '../../format/drawNode';
import { type Attributes, kind } from '../../format/kind';
import type { Place } from '../../format/Place';
import { useReader } from '../../format/useReader';
import flow from '../layout/flow.module.css';
import { ListForChoice, placeInList } from './ListForChoice';
import styles from './lists.module.css';
import { PagedItems } from './PagedItems';
import { Renewal } from './Renewal';
import { useScrollEnd } from './useScrollEnd';

const attributes = {
  children: required(nodes),
  loader: script,
  model: node,
  variableName: or(text, '_DATA'),
  infinite: or(boolean, true),
  scrollDirection: or(text, 'vertical'),
  padding: insets,
};

interface ListProps {
  list: Attributes<typeof attributes>;
  place: Place;
  look?: string;
  style?: CSSProperties;
  loadsMore?: boolean;
}

/** Elements of the screen's own, followed by those that a script delivers. */
function List({ list, place, look, style, loadsMore = true }: ListProps) {
  const { children, loader, model, variableName, infinite, scrollDirection, padding } = list;
  const element = useRef<HTMLDivElement>(null);
  const items = useItems(place, loader, variableName, infinite);
  useScrollEnd(element, loadsMore && infinite && items ? () => items.loadMore() : undefined);
  const isRenewed = items?.wait.isLong.value;
  const isAcross = scrollDirection !== 'vertical';
  const looks = [look, isAcross && styles.across, isRenewed && styles.outdated].filter(Boolean);
  return (
    <div
      ref={element}
      class={[flow.wide, flow.scroller, styles.list, ...looks].join(' ')}
      style={{ ...style, padding }}
    >
      {drawNodes(children, place)}
      {items?.places.value.map((within) => drawNode(model, within, within.key))}
      {place.choice && items && !infinite && (
        <ListForChoice key="choice" place={place} list={items.loader} isAwaited={() => items.isAwaited} />
      )}
      {isRenewed && <Renewal key="renewal" />}
      {items?.loading.value === 'more' && (
        <div class={styles.loading} role="status">
          <Spinner />
        </div>
      )}
    </div>
  );
}

/** Loads the first page, and more when the page around the list is built anew. */
function useItems(place: Place, loader: string | undefined, variableName: string, infinite: boolean) {
  const reader = useReader(place);
  const { build: followed } = reader;
  const items = useMemo(() => {
    if (!loader) return undefined;
    return new PagedItems(infinite ? place : placeInList(place, loader), loader, variableName, reader);
  }, [place, loader, variableName, reader, infinite]);
  const build = followed.value;
  const firstBuild = useRef(build);
  useEffect(() => {
    if (infinite || build === firstBuild.current) void items?.loadNext();
    else void items?.restart();
  }, [items, build, infinite]);
  return items;
}

export const ListView = kind(attributes, (list, place) => <List {...{ list, place }} />, 'all', 'own');

export const GridView = kind(
  {
    ...attributes,
    columnCount: or(number, 4),
    ratio: or(number, 1),
    columnGap: or(number, 0),
    rowGap: or(number, 0),
  },
  ({ columnCount, ratio, columnGap, rowGap, ...list }, place) => {
    const isAcross = list.scrollDirection !== 'vertical';
    const style = {
      [isAcross ? 'gridTemplateRows' : 'gridTemplateColumns']: `repeat(${columnCount}, minmax(0, 1fr))`,
      gridAutoFlow: isAcross ? 'column' : undefined,
      gap: `${rowGap}px ${columnGap}px`,
      '--item-ratio': ratio,
    };
    return <List {...{ list, place, style }} look={styles.grid} />;
  },
  'all',
  'own',
);

export const WrapView = kind(
  attributes,
  (list, place) => <List {...{ list, place }} look={styles.wrap} loadsMore={false} />,
  'all',
  'own',
);
