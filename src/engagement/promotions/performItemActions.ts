import { loadOnTap } from '../../backend/loadOnTap';
import { decodeText } from '../../core/values/decodeText';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { openOutside } from '../../platform/openOutside';
import { followOutsideLink } from '../../widgets/dialogs/followOutsideLink';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import type { PromotedItem } from '../ads/PromotedItem';
import { confirmItem } from './confirmItem';

/** Runs the first kind of action that the item has. */
export async function performItemActions(item: PromotedItem): Promise<void> {
  const { ussd, ipp, page } = item.action ?? {};
  if (ussd) {
    if (await confirmItem(item)) dial(String(ussd));
  } else if (ipp) {
    // Few customers buy from an advertisement: what that takes is loaded only then.
    const { orderPlan } = await loadOnTap(() => import('./orderPlan'));
    await orderPlan(item, String(ipp));
  } else if (page) {
    const { internal, external } = fieldsOf(page);
    await followOutsideLink(decodeText(textOf(internal) ?? textOf(external) ?? textOf(page) ?? ''));
  }
}

/** The text comes from outside: only a code that a customer could type is dialled. */
function dial(ussd: string): void {
  if (/^[\d*#+]+$/.test(ussd)) openOutside(`tel:${ussd.replaceAll('#', '%23')}`);
  else showErrorToast();
}
