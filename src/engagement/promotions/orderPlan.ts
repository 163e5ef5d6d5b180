import { translate } from '../../core/translations/translate';
import { textOf } from '../../core/values/fieldReaders';
import { pay } from '../../payment/pay';
import { storedNumberText } from '../../widgets/contacts/numberText';
import { showUnavailable } from '../../widgets/dialogs/showUnavailable';
import type { PromotedItem } from '../ads/PromotedItem';
import { confirmItem } from './confirmItem';
import { planPayment } from './planPayment';
import { readOfferAgain } from './readOfferAgain';

/** Buys the plan that an advertisement offers, for the number that it names. */
export async function orderPlan(item: PromotedItem, ipp: string): Promise<void> {
  const beneficiary = textOf(item.extra?.to);
  if (!beneficiary) return showUnavailable();
  const offer = await readOfferAgain(item);
  if (!offer) return;
  const { title, description, media } = offer;
  const hasChanged = title !== item.title || description !== item.description || media !== item.media;
  const forWhom = translate('PROMOTION.FOR', { params: { NUMBER: storedNumberText(beneficiary) } });
  const news = hasChanged ? translate('PROMOTION.CHANGED') : undefined;
  if (!(await confirmItem(offer, forWhom, news))) return;
  await pay(planPayment({ title: title || description || translate('PROMOTION.OFFER'), ipp, beneficiary }));
}
