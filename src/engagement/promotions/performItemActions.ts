import { loadOnTap } from '../../backend/loadOnTap';
import { translate } from '../../core/translations/translate';
import { decodeText } from '../../core/values/decodeText';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { openOutside } from '../../platform/openOutside';
import { followOutsideLink } from '../../widgets/dialogs/followOutsideLink';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import type { PromotedItem } from '../ads/PromotedItem';

/** Runs the first kind of action that the item has. */
export async function performItemActions(item: PromotedItem): Promise<void> {
  const { ussd, ipp, page } = item.action ?? {};
  if (ussd) {
    await dial(item, String(ussd));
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
async function dial(item: PromotedItem, code: string): Promise<void> {
  if (!/^[\d*#+]+$/.test(code)) return showErrorToast();
  const { confirmItem } = await loadOnTap(() => import('./confirmItem'));
  const effect = translate('PROMOTION.DIALS', { params: { CODE: code } });
  if (await confirmItem(item, effect)) openOutside(`tel:${code.replaceAll('#', '%23')}`);
}
