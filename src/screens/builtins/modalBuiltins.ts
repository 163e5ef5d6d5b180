import { closedPage } from '../../catalogue/states/closedPage';
import { isOpenOrTold, type TellWhy } from '../../catalogue/states/TellWhy';
import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { Layer } from '../../core/navigation/PageStack';
import { accountOfferFor } from '../../money/invitation/accountOffer';
import { type ScriptNative, scriptText } from '../../script';
import { openScriptModal } from '../pages/openScriptModal';
import { groundOf } from '../scripts/Ground';
import { leading } from '../scripts/inFront';
import { askWhosePage } from '../services/askWhosePage';

/** How scripts lay another page over theirs. */
export const modalBuiltins: Readonly<Record<string, ScriptNative>> = {
  modal: leading(async ([code, input, options], interpreter, caller) => {
    if (code === undefined) return null;
    const id = scriptText(code);
    if (!(await isOpenOrTold(refusalOf(id, { isTap: true })))) return null;
    const { layer, output } = openScriptModal(id, input, options);
    groundOf(interpreter)?.cover(layer);
    void attempt(() => lookAgain(id, layer));
    if ((await layer.result) === 'unknown') return null;
    interpreter.natives.set('_R_', () => output);
    caller.set('_RET_', output);
    return null;
  }),
};

/** The rules that its address has, too. */
async function refusalOf(page: string, options?: { isTap: boolean }): Promise<TellWhy | undefined> {
  return (await closedPage(page, options)) ?? accountOfferFor(page);
}

/** Nobody waits until the platform has told whose page it is: as others, it closes again if it has to. */
async function lookAgain(page: string, layer: Layer<'unknown'>): Promise<void> {
  await askWhosePage(page);
  const explain = await refusalOf(page);
  // What lies over it, such as a payment, is finished first.
  const isInFront = container.get(Navigator).entries.peek().at(-1)?.handle === layer;
  if (!explain || !isInFront) return;
  layer.close('unknown');
  await explain();
}
