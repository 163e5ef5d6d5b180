import type { ComponentChildren } from 'preact';
import { ActionButtonRow, type Buttons } from './ActionButtonRow';
import { openPanel, type PanelOptions } from './openPanel';
import { PanelContent } from './PanelContent';

export interface AppBottomSheetOptions extends Omit<PanelOptions, 'placement'> {
  okLabel?: string;
  cancelLabel?: string;
  /** Runs in place of closing the sheet: it closes the sheet itself when it wants to. */
  onOk?: () => unknown;
  onCancel?: () => unknown;
  buttons?: Buttons;
  /** Whether "continue" can be tapped: asked anew when what it reads changes. */
  mayContinue?: () => boolean;
  showActions?: boolean;
}

/**
 * Answers true when the customer continued; every other way of closing answers false. With a callback of its own a
 * button answers at once, while the sheet is still open. The back gesture leaves the sheet alone, unless told otherwise.
 */
export function showAppBottomSheet(
  content: ComponentChildren,
  {
    okLabel,
    cancelLabel,
    onOk,
    onCancel,
    buttons,
    mayContinue,
    showActions = true,
    ...look
  }: AppBottomSheetOptions = {},
): Promise<boolean> {
  return new Promise((resolve) => {
    const sheet = openPanel<boolean>(
      (layer) => {
        const answerWith =
          (answer: boolean, callback: () => unknown = () => layer.close(answer)) =>
          () => {
            resolve(answer);
            return callback();
          };
        const actions = showActions && (
          <ActionButtonRow
            buttons={buttons}
            continueLabel={okLabel}
            quitLabel={cancelLabel}
            mayContinue={mayContinue}
            onContinue={answerWith(true, onOk)}
            onQuit={answerWith(false, onCancel)}
          />
        );
        return <PanelContent foot={actions}>{content}</PanelContent>;
      },
      { mayGoBack: () => false, ...look },
    );
    void sheet.result.then((answer) => resolve(answer ?? false));
  });
}
