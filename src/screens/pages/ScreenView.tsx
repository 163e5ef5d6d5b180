import { useEffect, useMemo } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { translate } from '../../core/translations/translate';
import { useEntry } from '../../widgets/stack/EntryContext';
import { useStore } from '../../widgets/useStore';
import { prepareBuiltins } from '../builtins/onDemand';
import type { ScreenNode } from '../format/attributes';
import { drawNode } from '../format/drawNode';
import { LightGround } from '../format/LightGround';
import { hasKindsFor, loadKindsFor } from '../format/lateKinds';
import { outermostPlace } from '../format/Place';
import { readScreen } from '../format/readScreen';
import { Ground } from '../scripts/Ground';
import { makePageData, ScriptContext } from '../scripts/ScriptContext';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import type { MiniServiceRecord } from '../services/MiniServiceRecord';
import { PlatformClient } from '../services/PlatformClient';
import { LateScreen } from './LateScreen';
import { PlainScreen } from './PlainScreen';

interface ScreenViewProps {
  record: MiniServiceRecord;
  /** What the page's scripts find in INPUT. */
  input: Map<unknown, unknown>;
  /** What they hand back in OUTPUT. */
  output?: Map<unknown, unknown>;
}

/** One page of a mini-service, with scripts of its own for as long as it is open. */
export function ScreenView({ record, input, output }: ScreenViewProps) {
  const entry = useEntry();
  const context = useStore(() => {
    void container.get(PlatformClient).reportPageView(record.code);
    const sharedTexts = () => container.get(MiniServiceLibrary).translation;
    const ground = new Ground(container.get(Navigator), entry);
    const data = makePageData(record, { input, output, sharedTexts, ground });
    return ScriptContext.forPage(data);
  });
  const screen = useStore(() => openScreen(record));
  useEffect(() => prepareBuiltins(record.uiData), [record]);
  const place = useMemo(() => outermostPlace(context), [context]);
  if (screen.value === undefined) return <LateScreen loaded={screen} />;
  const broken = <PlainScreen>{translate('SCREENS.BROKEN')}</PlainScreen>;
  return (
    <>
      <LightGround screen={screen.value} />
      {drawNode(screen.value, place, undefined, broken)}
    </>
  );
}

/** Most pages are here at once. Those with elements that few have wait for the code of these. */
function openScreen(record: MiniServiceRecord): Loaded<ScreenNode | null> {
  const screen = new Loaded(async () => {
    await loadKindsFor(record.uiData);
    return readScreen(record);
  });
  if (hasKindsFor(record.uiData)) screen.hold(readScreen(record));
  else void screen.load();
  return screen;
}
