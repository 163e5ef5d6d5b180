import { Loaded } from '../../backend/Loaded';
import type { SponsorshipRepository } from './SponsorshipRepository';

/** What the customer's invitations have led to. */
export class SponsoringStore {
  readonly stats = new Loaded(() => this.sponsorships.getStats());
  readonly accepted = new Loaded(async () => {
    const all = await this.sponsorships.getSponsorings();
    return all.filter(({ type, state }) => type === 'SPONSORING' && state === 'ACCEPTED');
  });

  constructor(private readonly sponsorships: SponsorshipRepository) {}

  async load(): Promise<void> {
    await Promise.all([this.stats.load(), this.accepted.load()]);
  }
}
