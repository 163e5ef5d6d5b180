import { useEffect, useState } from 'preact/hooks';
import { runScriptSafelyAsync } from '../../../script';
import { node, required, script } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { useFollowedBuilds } from '../../format/useFollowedBuilds';

/** Shows what it holds if a script says so, which may take its time. What is shown stays until it says otherwise. */
export const VisibilityControl = kind({ child: required(node), when: script }, ({ child, when }, place) => {
  const [isVisible, setVisible] = useState(false);
  const build = useFollowedBuilds(place).value;
  useEffect(() => {
    let isLatest = true;
    if (when) {
      const { context } = place;
      void context.data.settling
        .run(() => runScriptSafelyAsync(when, context))
        .then((result) => isLatest && setVisible(result === true));
    }
    return () => {
      isLatest = false;
    };
  }, [when, place, build]);
  return isVisible && drawNode(child, place);
});
