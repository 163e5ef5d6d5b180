import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { ActionButtonRow, type Buttons } from '../sheets/ActionButtonRow';
import { openPanel } from '../sheets/openPanel';
import { PanelContent } from '../sheets/PanelContent';
import { usePulledHeight } from '../sheets/usePulledHeight';
import { Spinner } from '../wait/Spinner';
import styles from './HtmlInfoSheet.module.css';
import { HtmlText } from './HtmlText';

interface HtmlInfoOptions {
  title?: string;
  /** The part of the screen that the sheet takes at first, from 0 to 1. */
  height?: number;
  /** The formatted text; while there is none, the loader brings it. */
  info?: string;
  loader?: () => Promise<string | null | undefined>;
  /** Shown when there is no text to be had. */
  error?: ComponentChildren;
  okText?: string;
  cancelText?: string;
  buttons?: Buttons;
  ok?: () => unknown;
  okDisabled?: boolean;
  cancel?: () => unknown;
}

/** Opens a sheet with a title and a formatted text, such as the terms of a service. Its quit button closes it. */
export async function showHtmlInfoSheet(options: HtmlInfoOptions): Promise<void> {
  const sheet = openPanel(
    (layer) => <HtmlInfoSheet cancel={() => layer.close()} cancelText={translate('CLOSE')} {...options} />,
    { isDismissible: false, label: options.title },
  );
  await sheet.result;
}

export function HtmlInfoSheet({
  title,
  height = 0.9,
  info,
  loader,
  error,
  okText,
  cancelText,
  buttons = 'back',
  ok,
  okDisabled,
  cancel = () => {},
}: HtmlInfoOptions) {
  const text = useLoadedText(info, loader);
  const pulled = usePulledHeight(height, cancel);
  const actions = (
    <ActionButtonRow
      buttons={buttons}
      continueLabel={okText}
      quitLabel={cancelText}
      continueDisabled={okDisabled}
      onContinue={ok}
      onQuit={cancel}
    />
  );
  return (
    <div class={styles.sheet} style={{ height: `${pulled.height * 100}dvh` }}>
      <h2 class={styles.title} {...pulled.head}>
        {title}
      </h2>
      <PanelContent foot={actions}>
        {text === undefined && <Spinner />}
        {text === '' && (error ?? <p class={styles.missing}>{translate('CGU_DEFAULT_ERROR')}</p>)}
        {text && <HtmlText html={text} />}
      </PanelContent>
    </div>
  );
}

/** Nothing while it loads, an empty text when it can't be had. */
function useLoadedText(info: string | undefined, loader: HtmlInfoOptions['loader']): string | undefined {
  const [text, setText] = useState(info || undefined);
  useEffect(() => {
    if (text) return;
    const load = async () => (await loader?.()) ?? '';
    load().then(setText, (error) => {
      debugLog('An information text could not be loaded', error);
      setText('');
    });
  }, []);
  return text;
}
