import { boolean, color, flag, insets, node, or, script } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import flow from '../layout/flow.module.css';
import { Tappable } from '../Tappable';
import styles from './ListTile.module.css';

/** A row of a list: what it is known by, its name, a line beneath, and something at the end. */
export const ListTile = kind(
  {
    leading: node,
    title: node,
    subtitle: node,
    trailing: node,
    isThreeLine: flag,
    dense: flag,
    enabled: or(boolean, true),
    selected: flag,
    contentPadding: insets,
    click_event: script,
    bottomLine: flag,
    borderColor: color,
  },
  (tile, place) => (
    <Tappable
      context={place.context}
      script={tile.enabled ? tile.click_event : undefined}
      class={`${styles.tile} ${flow.row} ${flow.wide}`}
      style={{ padding: tile.contentPadding, borderColor: tile.borderColor }}
      data-tall={tile.isThreeLine}
      data-dense={tile.dense}
      data-lined={tile.bottomLine}
      data-selected={tile.selected}
      aria-disabled={!tile.enabled}
    >
      {tile.leading && drawNode(tile.leading, place)}
      <div class={styles.texts}>
        <div class={styles.title}>{drawNode(tile.title, place)}</div>
        {tile.subtitle && <div class={styles.subtitle}>{drawNode(tile.subtitle, place)}</div>}
      </div>
      {tile.trailing && <div class={styles.trailing}>{drawNode(tile.trailing, place)}</div>}
    </Tappable>
  ),
);
