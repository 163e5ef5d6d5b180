import { signal } from '@preact/signals';
import type { ComponentChildren } from 'preact';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../widgets/sheets/openPanel';
import { PanelContent } from '../../widgets/sheets/PanelContent';

/** Draws what asks for the paying account, and is to be told whether the present choice can pay. */
type DrawChooser = (onChoiceChange: (cannotValidate: boolean) => void) => ComponentChildren;

/**
 * The last look before something is paid: a summary, and below it the accounts that may pay. Answers true when the
 * customer continued, false however else the sheet closes.
 */
export async function showChooserSheet(
  label: string,
  summary: ComponentChildren,
  drawChooser: DrawChooser,
): Promise<boolean> {
  const cannotValidate = signal(true);
  const sheet = openPanel<boolean>(
    (layer) => (
      <PanelContent
        foot={
          <ActionButtonRow
            continueDisabled={cannotValidate.value}
            onContinue={() => layer.close(true)}
            onQuit={() => layer.close(false)}
          />
        }
      >
        {summary}
        {drawChooser((blocked) => {
          cannotValidate.value = blocked;
        })}
      </PanelContent>
    ),
    { label },
  );
  return (await sheet.result) ?? false;
}
