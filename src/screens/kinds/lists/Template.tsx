import { useEffect, useState } from 'preact/hooks';
import { ServiceCatalogue } from '../../../catalogue/ServiceCatalogue';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { defineNative, runScriptSafely, toScript } from '../../../script';
import { type AttributeType, flag, required, type ScreenNode, text } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import type { Place } from '../../format/Place';
import { readScreen } from '../../format/readScreen';
import { makePageData, ScriptContext } from '../../scripts/ScriptContext';
import { ScriptStateStore } from '../../scripts/ScriptStateStore';
import { MiniServiceLibrary } from '../../services/MiniServiceLibrary';

/** Pages that hold each other would never end. */
const MOST_FRAGMENTS = 8;

interface Fragment {
  screen: ScreenNode;
  within: Place;
}

const inputMap: AttributeType<unknown> = (raw, place) =>
  typeof raw === 'string' ? runScriptSafely(raw, place.context) : toScript(raw);

/** Another page as a part of this one. Under its name this one reads what its scripts hand back. */
export const Template = kind(
  { fragment: required(text), name: required(text), input: inputMap, isolated: flag },
  ({ fragment: code, name, input, isolated }, place) => {
    const [fragment, setFragment] = useState<Fragment>();
    useEffect(() => {
      const { data, interpreter } = place.context;
      const output = new Map();
      let context: ScriptContext | undefined;
      let isWanted = true;

      async function open(): Promise<void> {
        if (place.fragments === MOST_FRAGMENTS) throw new RangeError('Too many pages within each other');
        const record = await container.get(MiniServiceLibrary).findMiniService(code);
        const service = { id: code, opensOutdated: true };
        const isOpen = await container
          .get(ServiceCatalogue)
          .checkServiceState(service, { showDialogs: false });
        if (!record || !isOpen || !isWanted) return;
        const state = isolated ? new ScriptStateStore() : data.state;
        const given = input instanceof Map ? input : undefined;
        const { sharedTexts } = data;
        context = ScriptContext.forPage(makePageData(record, { state, input: given, output, sharedTexts }));
        defineNative(interpreter, `frag_${name}`, () => output);
        const within = { ...place, context, fragments: place.fragments + 1 };
        setFragment({ screen: readScreen(record), within });
      }

      open().catch((error) => debugLog(`The fragment ${code} is left out`, error));
      return () => {
        isWanted = false;
        context?.dispose();
      };
    }, [code, name, isolated, place]);
    return fragment && drawNode(fragment.screen, fragment.within);
  },
);
