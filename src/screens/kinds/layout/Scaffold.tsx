import { PageFrame } from '../../../widgets/frames/PageFrame';
import { boolean, color, node, or, text } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import flow from './flow.module.css';
import styles from './Scaffold.module.css';

/** The frame of a page: its header, what scrolls, and what stays at the bottom. */
export const Scaffold = kind(
  {
    body: node,
    scrollable: or(boolean, true),
    appBar: node,
    bottom: node,
    floatingActionButton: node,
    floatingActionButtonLocation: text,
    backgroundColor: color,
  },
  ({ body, scrollable, appBar, bottom, backgroundColor, ...floating }, place) => (
    <PageFrame
      header={appBar && drawNode(appBar, place)}
      bottom={bottom && <div class={flow.box}>{drawNode(bottom, place)}</div>}
      background={backgroundColor}
    >
      <div class={scrollable ? styles.scrolling : `${styles.still} ${flow.filled}`}>
        {drawNode(body, place)}
      </div>
      {floating.floatingActionButton && (
        <div class={styles.floating} {...readLocation(floating.floatingActionButtonLocation)}>
          {drawNode(floating.floatingActionButton, place)}
        </div>
      )}
    </PageFrame>
  ),
);

/** Without a location the button floats at the end; one that nobody knows docks it in the middle. */
function readLocation(name = 'endFloat') {
  const [, side = 'center', level = 'Docked'] =
    /^(?:mini)?(center|end|start)(Docked|Float|Top)$/i.exec(name) ?? [];
  return { 'data-side': side.toLowerCase(), 'data-level': level };
}
