import { useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { fieldsOf } from '../../../core/values/fieldReaders';
import { runScriptSafely, runScriptSafelyAsync } from '../../../script';
import { json, node, number, required, script, text } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { useBuilds } from '../../format/useBuilds';
import { useTicks } from './useTicks';

/** Shows what it holds while a condition is true, and builds it anew when some of the state changes or time passes. */
export const Controller = kind(
  { child: node, update: json, visibility: json, interval: number },
  ({ child, update, visibility, interval }, place) => {
    const { context } = place;
    const { within, rebuild } = useBuilds(place);
    const { on, updater, keys: listed } = fieldsOf(update);
    const { on: isShownAnyway = true, when } = fieldsOf(visibility);
    const condition = script(when);
    const hasTimer = on === 'interval';
    const keys = useMemo(() => keysOf(text(listed), condition), [listed, condition]);

    const [isVisible, setVisible] = useState(false);
    const isShown = useRef(false);
    isShown.current = isVisible;
    const look = useRef(() => {});
    look.current = () =>
      setVisible(
        condition
          ? context.data.state.whileDrawing(() => runScriptSafely(condition, context) === true)
          : isShownAnyway !== false,
      );

    // Once all of the page stands, forms included, and before the customer sees it.
    useLayoutEffect(() => look.current(), []);
    useLayoutEffect(() => {
      if (hasTimer) return;
      const { state } = context.data;
      return state.listen(() => {
        // Which keys have changed is known only now.
        if (keys.length && !state.hasChanged(keys)) return;
        look.current();
        // What only appears now is new: its lists would load twice.
        if (isShown.current) rebuild();
      });
    }, [hasTimer, keys, context, rebuild]);

    useTicks(hasTimer ? required(number)(interval, place) : undefined, async () => {
      if (!script(updater)) return;
      await runScriptSafelyAsync(updater, context);
      rebuild();
    });
    return isVisible && drawNode(child, within);
  },
  'held',
);

/** Those that the screen lists, else those that the condition reads. None means all. */
function keysOf(listed: string | undefined, condition = ''): string[] {
  if (listed) return listed.split(',').map((key) => key.trim());
  const read = condition.matchAll(/\bstateGet\(['"](.*?)['"]\)/g);
  return [...new Set(Array.from(read, ([, key = '']) => key))];
}
