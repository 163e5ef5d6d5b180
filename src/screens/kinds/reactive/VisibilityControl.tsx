import { useEffect, useState } from 'preact/hooks';
import { runScriptSafelyAsync } from '../../../script';
import { node, required, script } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { useReader } from '../../format/useReader';

/** Shows what it holds if a script says so, which may take its time. What is shown stays until it says otherwise. */
export const VisibilityControl = kind(
  { child: required(node), when: script },
  ({ child, when }, place) => {
    const [isVisible, setVisible] = useState(false);
    const reader = useReader(place);
    const build = reader.build.value;
    useEffect(() => {
      let isLatest = true;
      if (when) {
        const { interpreter, asyncInterpreter } = place.context;
        void reader
          .run(asyncInterpreter, () => runScriptSafelyAsync(when, { interpreter, asyncInterpreter }))
          .then((result) => isLatest && setVisible(result === true));
      }
      return () => {
        isLatest = false;
      };
    }, [when, place, build]);
    return isVisible && drawNode(child, place);
  },
  'held',
);
