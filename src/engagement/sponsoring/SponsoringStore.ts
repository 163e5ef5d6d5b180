import { Loaded } from '../../backend/Loaded';
import { LoadedPages } from '../../backend/LoadedPages';
import type { ReferralRecord, SponsorshipRepository, SponsorshipStats } from './SponsorshipRepository';

/** What the customer's invitations have led to. */
export class SponsoringStore {
  readonly stats: Loaded<SponsorshipStats>;
  /** The friends who came. The back end lists them among all others, so that a page may hold none. */
  readonly accepted: LoadedPages<ReferralRecord>;

  constructor(sponsorships: SponsorshipRepository) {
    const fetchPage = sponsorships.sponsorings();
    this.stats = new Loaded(() => sponsorships.getStats());
    this.accepted = new LoadedPages(async (page) => {
      const { rows, isLast } = await fetchPage(page);
      return { rows: rows.filter(isAccepted), isLast };
    });
  }

  async load(): Promise<void> {
    await Promise.all([this.stats.load(), this.accepted.load()]);
  }
}

function isAccepted({ type, state }: ReferralRecord): boolean {
  return type === 'SPONSORING' && state === 'ACCEPTED';
}
