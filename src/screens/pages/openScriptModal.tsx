import { fieldsOf } from '../../core/values/fieldReaders';
import { fromScript } from '../../script';
import { openPanel } from '../../widgets/sheets/openPanel';
import type { MiniServiceRecord } from '../services/MiniServiceRecord';
import styles from './openScriptModal.module.css';
import { ScreenView } from './ScreenView';

/** Lays a page over the one that asks, as a card or a sheet. Gives what its scripts have put into their output. */
export async function openScriptModal(
  record: MiniServiceRecord,
  input: unknown,
  options: unknown,
): Promise<Map<unknown, unknown>> {
  const { bottomModal, dismissible, draggable } = fieldsOf(fromScript(options));
  const isSheet = bottomModal === true;
  const output = new Map();
  const given = input instanceof Map ? input : new Map();
  const modal = openPanel(
    () => (
      <div class={`${styles.modal} ${isSheet ? '' : styles.card}`}>
        <ScreenView record={record} input={given} output={output} />
      </div>
    ),
    {
      placement: isSheet ? 'bottom' : 'middle',
      isDismissible: isSheet && dismissible === true,
      draggable: isSheet && draggable === true,
      label: record.name,
    },
  );
  await modal.result;
  return output;
}
