import { PageFrame } from '../../../widgets/frames/PageFrame';
import { boolean, color, node, or, text } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { labelsOn } from '../../format/looks';
import flow from './flow.module.css';
import styles from './Scaffold.module.css';

/** The frame of a page: its header, what scrolls, and what stays at the bottom. */
function frame(isPlain: boolean) {
  return kind(
    {
      body: node,
      scrollable: or(boolean, true),
      appBar: node,
      bottom: node,
      floatingActionButton: node,
      floatingActionButtonLocation: text,
      backgroundColor: color,
    },
    ({ body, scrollable, appBar, bottom, backgroundColor, ...floating }, place) => {
      const location = readLocation(floating.floatingActionButtonLocation);
      const button = floating.floatingActionButton && (
        <div class={styles.floating} {...location}>
          {drawNode(floating.floatingActionButton, place)}
        </div>
      );
      const isOnBottom = isPlain && bottom && location['data-level'] === 'Docked';
      return (
        <PageFrame
          header={appBar && drawNode(appBar, place)}
          bottom={
            bottom && (
              <div class={`${flow.box} ${styles.bottom}`} data-bare={isPlain}>
                {drawNode(bottom, place)}
                {isOnBottom && button}
              </div>
            )
          }
          background={backgroundColor}
        >
          <div
            class={scrollable ? styles.scrolling : `${styles.still} ${flow.filled}`}
            style={labelsOn(backgroundColor)}
          >
            {drawNode(body, place)}
          </div>
          {!isOnBottom && button}
        </PageFrame>
      );
    },
  );
}

/** As pages of the app have it: what stays at the bottom lies on a ground of its own. */
export const Root = frame(false);
export const Scaffold = frame(true);

/** Without a location the button floats at the end; one that nobody knows docks it in the middle. */
function readLocation(name = 'endFloat') {
  const [, side = 'center', level = 'Docked'] =
    /^(?:mini)?(center|end|start)(Docked|Float|Top)$/i.exec(name) ?? [];
  return { 'data-side': side.toLowerCase(), 'data-level': level };
}
