/*
 * Fetches offers, channels and subscriptions from the back end and passes each answer through a
 * reader, so that pages get typed values. It keeps nothing between calls: each call is a new
 * request.
 */
import { ApiClient } from '../../backend/ApiClient';
import type { Container } from '../../core/Container';
import { fieldsOf, readRows, textOf } from '../../core/values/fieldReaders';
import { pathSegment } from '../../core/values/pathSegment';
import { readSportsOffer, type SportsOffer } from './SportsOffer';
import { readStreamChannel, type StreamChannel } from './StreamChannel';

/** What the e-sports corner offers. */
export class SportsRepository {
  static make(it: Container): SportsRepository {
    return new SportsRepository(it.get(ApiClient));
  }

  constructor(private readonly api: ApiClient) {}

  async getOffers(): Promise<readonly SportsOffer[]> {
    const offers = readRows(await this.api.getJson('/sports/offers'), readSportsOffer);
    // Lightest first. An offer without a weight counts as 0 and so stands before those with a
    // positive one; equal weights keep the order of the answer.
    return offers.sort((one, other) => one.weight - other.weight);
  }

  async getChannels(): Promise<readonly StreamChannel[]> {
    return readRows(await this.api.getJson('/sports/programs'), readStreamChannel);
  }

  async getChannel(key: string): Promise<StreamChannel> {
    const answer = await this.api.getJson(`/sports/programs/${pathSegment(key)}`);
    const channel = readStreamChannel(fieldsOf(answer));
    if (!channel) throw new TypeError(`The channel ${key} can't be read`);
    return channel;
  }

  /** Offers are sold by the shop. Fails where its answer says nothing: whoever has subscribed must not pay again. */
  async hasSubscribed(offerId: number | undefined): Promise<boolean> {
    // Without an offer there is nothing to ask about, so no request is made.
    if (offerId === undefined) return false;
    const { id, status } = fieldsOf(await this.api.getJson(`/market/sva/checkSubscription/${offerId}`));
    // An empty answer throws, but an id of null is an answer and means no. An id of 7 with the
    // status ENABLED means yes; with another status, no.
    if (id === undefined && !textOf(status)) throw new TypeError('The answer doesn’t say who has subscribed');
    return id !== null && id !== undefined && status === 'ENABLED';
  }
}
