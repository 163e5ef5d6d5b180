import { useEffect, useLayoutEffect, useMemo } from 'preact/hooks';
import { Loaded } from '../../../backend/Loaded';
import { closedPage } from '../../../catalogue/states/closedPage';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { defineNative, runScriptSafely, toScript } from '../../../script';
import { LoadedContent } from '../../../widgets/sections/LoadedContent';
import { Spinner } from '../../../widgets/wait/Spinner';
import { type AttributeType, flag, required, type ScreenNode, text } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { LightGround } from '../../format/LightGround';
import { loadKindsFor } from '../../format/lateKinds';
import type { Place } from '../../format/Place';
import { readScreen } from '../../format/readScreen';
import { makePageData, ScriptContext } from '../../scripts/ScriptContext';
import { MiniServiceLibrary } from '../../services/MiniServiceLibrary';
import type { MiniServiceRecord } from '../../services/MiniServiceRecord';

/** Pages that hold each other would never end. */
const MOST_COPIES = 100;
const DEEPEST_COPY = 8;

interface Fragment {
  record: MiniServiceRecord;
  screen: ScreenNode | null;
}

const inputMap: AttributeType<unknown> = (raw, place) =>
  typeof raw === 'string' ? runScriptSafely(raw, place.context) : toScript(raw);

/** Another page as a part of this one. Under its name this one reads what its scripts hand back. */
export const Template = kind(
  { fragment: required(text), name: required(text), input: inputMap, isolated: flag },
  ({ fragment: code, name, input, isolated }, place) => {
    const fragment = useMemo(() => {
      const loaded = new Loaded(
        () => findFragment(code),
        () => translate('NETWORK_COMPONENT.FAILED_TO_ACCESS_INTERNET'),
      );
      void loaded.load();
      return loaded;
    }, [code]);
    const isMissing = fragment.value === undefined;
    useLayoutEffect(() => (isMissing ? place.form?.awaitFields() : undefined), [isMissing, place]);
    return (
      <LoadedContent loaded={fragment} skeleton={<Spinner />}>
        {(found) => found && <Within {...found} {...{ name, input, isolated, place }} />}
      </LoadedContent>
    );
  },
);

/** Null when there is nothing to show. Fails when it could be had another time. */
async function findFragment(code: string): Promise<Fragment | null> {
  const record = await container.get(MiniServiceLibrary).findMiniService(code);
  if (!record || (await closedPage(code))) return null;
  await loadKindsFor(record.uiData);
  return { record, screen: readScreen(record) };
}

interface WithinProps extends Fragment {
  name: string;
  input: unknown;
  isolated: boolean;
  place: Place;
}

function Within({ record, screen, name, input, isolated, place }: WithinProps) {
  const { pages, copies } = place;
  const depth = pages.filter((code) => code === record.code).length;
  const within = useMemo(() => {
    if (depth > DEEPEST_COPY || (depth && copies.count === MOST_COPIES)) return null;
    if (depth) copies.count++;
    const { data, interpreter } = place.context;
    const given = input instanceof Map ? input : undefined;
    const output = new Map();
    defineNative(interpreter, `frag_${name}`, () => output);
    const { sharedTexts, ground, state, settling } = data;
    const shared = isolated ? {} : { state, settling };
    const page = makePageData(record, { ...shared, input: given, output, sharedTexts, ground });
    return { ...place, context: ScriptContext.forPage(page), pages: [...pages, record.code] };
  }, [record, name, input, isolated, place]);
  useEffect(() => {
    if (!within) return;
    return () => {
      within.context.dispose();
      if (depth) copies.count--;
    };
  }, [within]);
  return (
    within && (
      <>
        <LightGround screen={screen} />
        {drawNode(screen, within)}
      </>
    )
  );
}
