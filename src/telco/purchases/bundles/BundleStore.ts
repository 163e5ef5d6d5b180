import { container } from '../../../core/Container';
import type { Texts } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { textOf } from '../../../core/values/fieldReaders';
import { leaveForm } from '../../../payment/leaveForm';
import { pay } from '../../../payment/pay';
import { homeNumberPattern, landlinePattern } from '../../../payment/receiver/homeNumbers';
import type { Receiver } from '../../../payment/receiver/Receiver';
import { ReceiverChoice } from '../../../payment/receiver/ReceiverChoice';
import { findBoxOffers } from '../offers/findBoxOffers';
import { findOffersFor } from '../offers/findOffersFor';
import type { Offer } from '../offers/Offer';
import type { ServiceNode } from '../offers/ServiceNode';
import { bundlePayment } from './bundlePayment';
import type { BundleRange } from './bundleRanges';
import { OfferChoice } from './OfferChoice';

/** Somebody with what may be bought for this number: others get other offers. */
interface BundleReceiver extends Receiver {
  offers: OfferChoice;
}

/** Buys a bundle of one range: first for whom, then which one. */
export class BundleStore {
  readonly receiverChoice = new ReceiverChoice<BundleReceiver>(() => ({
    favoritesKey: this.range.favKey,
    ...(this.range.isForBoxes
      ? { numberPattern: landlinePattern(), isForBoxes: true }
      : { numberPattern: homeNumberPattern(), takesMyself: true }),
    check: (receiver) => this.#findOffers(receiver),
  }));

  constructor(
    readonly range: BundleRange,
    private readonly leavePage: () => void,
  ) {}

  /**
   * A link may name the receiver. The assistant's also name the offer: then only the customer's yes is missing, unless
   * the customer has gone on to somebody else meanwhile, or to another page.
   */
  async start(link: Texts, isInSight = () => true): Promise<void> {
    const isFromAssistant = link._bot === 'true';
    const to = link.to || (isFromAssistant && container.get(StoreData).ownNumber);
    if (!to) return;
    const receiver = await this.receiverChoice.choose({ msisdn: to });
    const isWanted = isFromAssistant && link.amount && WISHES[this.range.layout]?.(link);
    const isAwaited = () => this.receiverChoice.receiver.peek() === receiver && isInSight();
    if (isWanted && (await receiver?.offers.pickLinked(isWanted, isAwaited))) await this.submit();
  }

  async submit(): Promise<void> {
    const receiver = this.receiverChoice.receiver.peek();
    const offer = receiver?.offers.picked.peek();
    if (!receiver || !offer) return;
    const end = await pay(bundlePayment(this.range, receiver, offer, receiver.offers.country));
    if (end === 'refused') await this.#renewOffers(receiver, offer);
    if (end === 'sent' && this.range.closesPage) this.leavePage();
    else leaveForm(end, { empty: () => this.receiverChoice.clear(), leavePage: this.leavePage });
  }

  /** The refused one may be gone, or have another price by now. */
  async #renewOffers({ offers, ...receiver }: BundleReceiver, refused: Offer): Promise<void> {
    const group = offers.opened.peek().at(-1);
    if (group) void group.children.load();
    else (await this.receiverChoice.choose(receiver))?.offers.pick(refused);
  }

  async #findOffers(receiver: Receiver): Promise<BundleReceiver | string> {
    const find = this.range.isForBoxes ? findBoxOffers : findOffersFor;
    const nodes = await find(receiver.msisdn, this.range.tags);
    return typeof nodes === 'string' ? nodes : { ...receiver, offers: new OfferChoice(nodes, this.range) };
  }
}

type IsWanted = (node: ServiceNode) => boolean;

function hasPrice({ amount }: Texts): IsWanted {
  return ({ data }) => textOf(data.price) === amount;
}

/** What an amount in a link means. */
const WISHES: Partial<Record<BundleRange['layout'], (link: Texts) => IsWanted>> = {
  list: hasPrice,
  categories: hasVolume,
};

const MEGABYTES = ['megabytes', 'megaoctets', 'mo'];

/** "1" and "gigabytes" find "1 GB" and "1 Go", not "10 GB"; "2.5" finds "2,5 Go". */
function hasVolume({ amount, 'amount.unit': unit = '' }: Texts): IsWanted {
  const wanted = plainVolume(`${amount}${MEGABYTES.includes(unit.toLowerCase()) ? 'm' : 'g'}`);
  return ({ data }) => plainVolume(textOf(data.quantity) ?? '').startsWith(wanted);
}

function plainVolume(text: string): string {
  return text.toLowerCase().replaceAll(/\s/g, '').replace(',', '.');
}
