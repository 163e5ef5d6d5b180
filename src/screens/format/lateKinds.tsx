import { useEffect, useState } from 'preact/hooks';
import { loadOnTap } from '../../backend/loadOnTap';
import { debugLog } from '../../core/debugLog';
import type { ScreenKind } from './kind';

/** Kinds that few pages have: their code comes with the first of them. */
export function lateKinds<Name extends string>(
  load: () => Promise<Readonly<Record<Name, ScreenKind>>>,
  ...names: readonly Name[]
): Readonly<Record<string, ScreenKind>> {
  return Object.fromEntries(names.map((name) => [name, lateKind(async () => (await load())[name])]));
}

function lateKind(load: () => Promise<ScreenKind>): ScreenKind {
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
