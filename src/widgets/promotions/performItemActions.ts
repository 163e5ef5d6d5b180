import { loadOnTap } from '../../backend/loadOnTap';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { decodeText } from '../../core/values/decodeText';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { openOutside } from '../../platform/openOutside';
import { storedNumberText } from '../contacts/numberText';
import { followOutsideLink } from '../dialogs/followOutsideLink';
import { showUnavailable } from '../dialogs/showUnavailable';
import { showErrorToast } from '../toasts/showErrorToast';
import { PlanOrders } from './PlanOrders';

type Fields = Readonly<Record<string, unknown>>;

/** What an advertisement, a story or a slide asks to be done when it is tapped. */
export interface PromotedItem {
  title?: string;
  description?: string;
  /** The picture, as `imageFromSource` takes it. */
  media?: string;
  /** The last day on which it holds. */
  endDate?: Date;
  action?: Fields;
  /** "actiontext" names what a tap does. */
  extra?: Fields;
}

/** Runs the first kind of action that the item has. */
export async function performItemActions(item: PromotedItem): Promise<void> {
  const { ussd, ipp, page } = item.action ?? {};
  if (ussd) {
    if (await isConfirmed(item)) dial(String(ussd));
  } else if (ipp) {
    const beneficiary = textOf(item.extra?.to);
    if (!beneficiary) return showUnavailable();
    const plans = container.get(PlanOrders);
    const offer = await plans.readAgain(item);
    if (!offer) return;
    const hasChanged = offer.title !== item.title || offer.description !== item.description;
    const forWhom = translate('PROMOTION.FOR', { params: { NUMBER: storedNumberText(beneficiary) } });
    const news = hasChanged ? translate('PROMOTION.CHANGED') : '';
    if (!(await isConfirmed(offer, forWhom, news))) return;
    const title = offer.title || (offer.description ?? '');
    await plans.place({ title, ipp: String(ipp), beneficiary });
  } else if (page) {
    const { internal, external } = fieldsOf(page);
    await followOutsideLink(decodeText(textOf(internal) ?? textOf(external) ?? textOf(page) ?? ''));
  }
}

async function isConfirmed(
  { title = '', description = '' }: PromotedItem,
  forWhom = '',
  news = '',
): Promise<boolean> {
  const { askToConfirm } = await loadOnTap(() => import('../dialogs/askToConfirm'));
  return askToConfirm(title || description, {
    secondMessage: [news, title && description, forWhom].filter(Boolean).join('\n'),
    okLabel: translate('VALIDATE'),
  });
}

/** The text comes from outside: only a code that a customer could type is dialled. */
function dial(ussd: string): void {
  if (/^[\d*#+]+$/.test(ussd)) openOutside(`tel:${ussd.replaceAll('#', '%23')}`);
  else showErrorToast();
}
