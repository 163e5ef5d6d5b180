import { useEffect, useState } from 'preact/hooks';
import { node, number, required } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';

/** Shows what it holds a while after each build of what lies around it. */
export const DelayedView = kind(
  { duration: required(number), child: node },
  ({ duration, child }, place) => {
    const build = place.builds.value;
    const [shownBuild, show] = useState<number>();
    useEffect(() => {
      const timer = setTimeout(() => show(build), duration);
      return () => clearTimeout(timer);
    }, [build, duration]);
    return shownBuild === build && drawNode(child, place);
  },
  'held',
);
