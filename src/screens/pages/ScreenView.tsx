import { signal } from '@preact/signals';
import { useEffect, useMemo } from 'preact/hooks';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { useStore } from '../../widgets/useStore';
import { prepareBuiltins } from '../builtins/onDemand';
import { drawNode } from '../format/drawNode';
import type { Place } from '../format/Place';
import { readScreen } from '../format/readScreen';
import { makePageData, ScriptContext } from '../scripts/ScriptContext';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import type { MiniServiceRecord } from '../services/MiniServiceRecord';
import { PlatformClient } from '../services/PlatformClient';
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
  const context = useStore(() => {
    void container.get(PlatformClient).reportPageView(record.code);
    const sharedTexts = container.get(MiniServiceLibrary).translation;
    const data = makePageData(record, { input, output, sharedTexts });
    return ScriptContext.forPage(data);
  });
  const screen = useMemo(() => {
    try {
      return readScreen(record);
    } catch (error) {
      debugLog(`The page ${record.code} can't be read`, error);
      return null;
    }
  }, [record]);
  useEffect(() => prepareBuiltins(record.uiData), [record]);
  const place = useMemo<Place>(() => ({ context, builds: signal(0), fragments: 0 }), [context]);
  return (screen && drawNode(screen, place)) ?? <PlainScreen>{translate('SCREENS.BROKEN')}</PlainScreen>;
}
