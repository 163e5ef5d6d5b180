import { ApiClient, type Query } from '../../backend/ApiClient';
import { acceptedAnswer } from '../../backend/acceptedAnswer';
import type { Page } from '../../backend/LoadedPages';
import { numberedPages, PAGE_SIZE } from '../../backend/numberedPages';
import type { Container } from '../../core/Container';
import { dateOf } from '../../core/values/dateOf';
import { type Fields, fieldsOf, isTrue, numberOf, textOf } from '../../core/values/fieldReaders';
import { pathSegment } from '../../core/values/pathSegment';

/** What became of an invitation. */
export const REFERRAL_STATES = ['OPENED', 'ACCEPTED', 'REJECTED'] as const;
export type ReferralState = (typeof REFERRAL_STATES)[number];

export function isReferralState(text: string): text is ReferralState {
  return REFERRAL_STATES.some((state) => state === text);
}

/** Whom the customer has invited. */
export interface ReferralRecord {
  id: string;
  /** Who invites, and who is invited. */
  parent: string;
  child: string;
  createdAt?: Date;
  /** The back end may know others than those above. */
  state: string;
  /** "SPONSORING" for newcomers, "REACTIVATION" for those who are to come back. */
  type: string;
}

/** What the customer's invitations have led to. Amounts are in the wallet's currency. */
export interface SponsorshipStats {
  counts: Readonly<Record<ReferralState, number>>;
  /** What has been earned and not yet been paid out. */
  wallet: number;
  canConvert: boolean;
  totalWin: number;
  minConversionAmount: number;
  /** For each friend who accepts. */
  winInviteFriends: number;
}

export interface InvitationBody {
  device: 'all';
  child: string;
  type?: 'REACTIVATION';
}

const PATH = '/sponsoring';

/** One part of the list after the other, the newest first. */
type ReferralPages = (page: number) => Promise<Page<ReferralRecord>>;

/** Invitations, on the back end. */
export class SponsorshipRepository {
  static make(it: Container): SponsorshipRepository {
    return new SponsorshipRepository(it.get(ApiClient));
  }

  constructor(private readonly api: ApiClient) {}

  async getStats(): Promise<SponsorshipStats> {
    return readStats(fieldsOf(await this.api.getJson(`${PATH}/stats`)));
  }

  /** The back end calls the size of a page "offset" here. */
  sponsorings(): ReferralPages {
    return this.#pagesOf(PATH, (page) => ({ page, offset: PAGE_SIZE }));
  }

  /** The back end calls the state "type" here. */
  referrals(referrer: string, state: ReferralState): ReferralPages {
    return this.#pagesOf(`${PATH}/sponsorships/referrals`, (page) => ({
      referrer,
      type: state,
      page,
      size: PAGE_SIZE,
    }));
  }

  async postSponsoring(body: InvitationBody): Promise<void> {
    const answer = await this.api.postJson(PATH, body, { onlyOnce: 'UNTIL_LISTED' });
    acceptedAnswer(answer, { mayBeEmpty: true });
  }

  async cancelSponsoring({ id, parent }: ReferralRecord): Promise<void> {
    const answer = await this.api.deleteJson(`${PATH}/${pathSegment(id)}`, { query: { parent } });
    acceptedAnswer(answer, { mayBeEmpty: true });
  }

  #pagesOf(path: string, queryFor: (page: number) => Query): ReferralPages {
    return numberedPages((page) => this.api.getJson(path, { query: queryFor(page) }), readReferral);
  }
}

/** Some amounts may be missing. Of an answer without any, zeros would tell customers that they have earned nothing. */
export function readStats(answer: Fields): SponsorshipStats {
  const figures = [answer.openCount, answer.acceptCount, answer.rejectCount, answer.wallet];
  if (!figures.some((figure) => numberOf(figure) !== undefined))
    throw new TypeError('The answer holds no figures');
  const amount = (name: string) => numberOf(answer[name]) ?? 0;
  return {
    counts: { OPENED: amount('openCount'), ACCEPTED: amount('acceptCount'), REJECTED: amount('rejectCount') },
    wallet: amount('wallet'),
    canConvert: isTrue(answer.canConvert),
    totalWin: amount('totalWin'),
    minConversionAmount: amount('minConversionAmount'),
    winInviteFriends: amount('winInviteFriends'),
  };
}

function readReferral(row: Fields): ReferralRecord | undefined {
  const [id, child] = [textOf(row.id), textOf(row.child)];
  if (!id || !child) return undefined;
  return {
    id,
    parent: textOf(row.parent) ?? '',
    child,
    createdAt: dateOf(row.createdAt),
    state: textOf(row.state) ?? '',
    type: textOf(row.type) ?? 'SPONSORING',
  };
}
