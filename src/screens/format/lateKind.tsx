import { useEffect, useState } from 'preact/hooks';
import { loadOnTap } from '../../backend/loadOnTap';
import { debugLog } from '../../core/debugLog';
import type { ScreenKind } from './kind';

/** A kind that few pages have: its code comes with the first of them. */
export function lateKind(load: () => Promise<ScreenKind>): ScreenKind {
  let loaded: ScreenKind | undefined;
  return function LateElement(props) {
    const [Kind, setKind] = useState(() => loaded);
    useEffect(() => {
      if (Kind) return;
      loadOnTap(load).then(
        (kind) => {
          loaded = kind;
          setKind(() => kind);
        },
        (error) => debugLog(`A "${props.node.type}" is missing`, error),
      );
    }, []);
    return Kind ? <Kind {...props} /> : null;
  };
}
