import { useEffect } from 'preact/hooks';
import { container } from '../../core/Container';
import type { Layer } from '../../core/navigation/PageStack';
import { fieldsOf } from '../../core/values/fieldReaders';
import { fromScript } from '../../script';
import { openPanel } from '../../widgets/sheets/openPanel';
import { interpolateText } from '../scripts/translateText';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import { LateScreen } from './LateScreen';
import styles from './openScriptModal.module.css';
import { ScreenView } from './ScreenView';
import { usePage } from './usePage';

interface ScriptModal {
  layer: Layer<'unknown'>;
  /** What its scripts have to say when it closes. */
  output: Map<unknown, unknown>;
}

/** Lays a page over the one that asks, as a card or a sheet, at once. One that nobody knows closes again. */
export function openScriptModal(code: string, input: unknown, options: unknown): ScriptModal {
  const { bottomModal, dismissible, draggable } = fieldsOf(fromScript(options));
  const isSheet = bottomModal === true;
  const output = new Map();
  const given = input instanceof Map ? input : new Map();
  const layer = openPanel<'unknown'>(
    ({ close }) => (
      <div class={`${styles.modal} ${isSheet ? '' : styles.card}`}>
        <ModalPage code={code} input={given} output={output} onUnknown={() => close('unknown')} />
      </div>
    ),
    {
      placement: isSheet ? 'bottom' : 'middle',
      isDismissible: isSheet && dismissible === true,
      draggable: isSheet && draggable === true,
      label: nameOf(code),
    },
  );
  return { layer, output };
}

/** What a screen reader calls it. */
function nameOf(code: string): string | undefined {
  const library = container.get(MiniServiceLibrary);
  const page = library.recall(code);
  return page && interpolateText(page.name, [page.translation, library.translation]);
}

interface ModalPageProps {
  code: string;
  input: Map<unknown, unknown>;
  output: Map<unknown, unknown>;
  onUnknown: () => void;
}

function ModalPage({ code, input, output, onUnknown }: ModalPageProps) {
  const page = usePage(code);
  const isMissing = page.value === null;
  useEffect(() => {
    if (isMissing) onUnknown();
  }, [isMissing]);
  if (!page.value) return <LateScreen loaded={page} />;
  return <ScreenView key={page.value} record={page.value} input={input} output={output} />;
}
