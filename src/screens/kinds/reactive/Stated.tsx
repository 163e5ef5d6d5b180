import { useLayoutEffect } from 'preact/hooks';
import { node, required } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { useBuilds } from '../../format/useBuilds';

/** Builds what it holds anew on every change of the page's state. */
export const Stated = kind(
  { child: required(node) },
  ({ child }, place) => {
    const { within, rebuild } = useBuilds(place);
    const { state } = place.context.data;
    const drawnAt = state.changes;
    useLayoutEffect(() => {
      // What is drawn after this may have changed it.
      if (state.changes !== drawnAt) rebuild();
      return state.listen(rebuild);
    }, [state, rebuild]);
    return drawNode(child, within);
  },
  'held',
);
