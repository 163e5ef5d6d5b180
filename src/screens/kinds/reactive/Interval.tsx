import { useEffect, useState } from 'preact/hooks';
import { runScriptSafelyAsync } from '../../../script';
import { node, number, required, script } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { useBuilds } from '../../format/useBuilds';
import { noteReader } from '../../scripts/taps';
import { useTicks } from './useTicks';

/** Builds what it holds anew each time its script has run. */
export const Interval = kind(
  { child: required(node), interval: required(number), initiator: script, updater: script },
  ({ child, interval, initiator, updater }, place) => {
    const { within, rebuild } = useBuilds(place);
    const [isReady, setReady] = useState(!initiator);
    useEffect(() => {
      if (!initiator) return;
      const { interpreter, asyncInterpreter } = place.context;
      noteReader(asyncInterpreter);
      void runScriptSafelyAsync(initiator, { interpreter, asyncInterpreter }).then(() => setReady(true));
    }, []);
    useTicks(interval, async () => {
      if (!updater) return;
      await runScriptSafelyAsync(updater, place.context);
      rebuild();
    });
    return isReady && drawNode(child, within);
  },
  'held',
);
