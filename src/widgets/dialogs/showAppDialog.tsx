import type { ComponentChildren } from 'preact';
import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { translate } from '../../core/translations/translate';
import { AppImage } from '../images/AppImage';
import { ActionButtonRow, type Buttons } from '../sheets/ActionButtonRow';
import { openPanel } from '../sheets/openPanel';
import { PanelContent } from '../sheets/PanelContent';
import styles from './showAppDialog.module.css';

export interface AppDialogOptions {
  /** A drawing, or the path of one that came with the app. */
  image?: ComponentChildren | string;
  cancelLabel?: string;
  /** Replaces what the quit button does: the callback closes the panel itself. */
  onCancel?: () => unknown;
  /** Replaces what the continue button does: the callback closes the panel itself. */
  onOk?: () => unknown;
  buttons?: Buttons;
  showReceiptHint?: boolean;
  messageOnly?: boolean;
  isDismissible?: boolean;
  draggable?: boolean;
  okLabel?: string;
  secondMessage?: string;
}

/** Tells the outcome of an operation. Answers true when the customer continued, false however else the panel closes. */
export async function showAppDialog(message: string, options: AppDialogOptions = {}): Promise<boolean> {
  const { image, buttons = 'both', showReceiptHint = true, messageOnly = false } = options;
  const panel = openPanel<boolean>(
    (layer) => {
      const actions = (
        <ActionButtonRow
          buttons={buttons}
          continueLabel={options.okLabel ?? translate('DOWNLOAD')}
          quitLabel={options.cancelLabel}
          onContinue={options.onOk ?? (() => layer.close(true))}
          onQuit={options.onCancel ?? (() => layer.close(false))}
        />
      );
      return (
        <PanelContent foot={actions}>
          <div class={styles.dialog}>
            {typeof image === 'string' ? <AppImage source={image} width={80} height={80} /> : image}
            <p>{message}</p>
            {!messageOnly && options.secondMessage && <p>{options.secondMessage}</p>}
            {!messageOnly && showReceiptHint && buttons === 'both' && (
              <p class={styles.receipt}>{translate('DOWNLOAD_RECEIPT')}</p>
            )}
          </div>
        </PanelContent>
      );
    },
    {
      isDismissible: options.isDismissible,
      draggable: options.draggable,
      label: message,
      mayGoBack: () => container.get(SettingsStore).appSettings.allowAndroidBackBtn,
    },
  );
  return (await panel.result) ?? false;
}
