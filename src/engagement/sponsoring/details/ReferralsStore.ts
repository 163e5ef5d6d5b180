/*
 * Holds the invitations of one state, page by page, with the kinds to choose from and the kind
 * selected. Pages are loaded regardless of kind, and `shown` narrows them down. Taking one back
 * changes the list at once on success; after a failure without a clear answer the back end's list
 * is searched to find out what happened.
 */
import { signal } from '@preact/signals';
import { isOpenEnd } from '../../../backend/ApiError';
import { LoadedPages } from '../../../backend/LoadedPages';
import { reasonOf } from '../../../backend/reasonOf';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showSuccessToast } from '../../../widgets/toasts/showSuccessToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { fetchRequestTypes, type RequestType } from '../requestTypes';
import type { ReferralRecord, ReferralState, SponsorshipRepository } from '../SponsorshipRepository';

/** The customer's invitations in one state, by their kind. */
export class ReferralsStore {
  readonly types = signal<readonly RequestType[]>([]);
  /**
   * Also the kind in use when no list of kinds is to be had.
   */
  readonly selectedType = signal('SPONSORING');
  readonly referrals: LoadedPages<ReferralRecord>;

  constructor(
    private readonly sponsorships: SponsorshipRepository,
    private readonly msisdn: string,
    readonly state: ReferralState,
  ) {
    const fetchPage = sponsorships.referrals(msisdn, state);
    this.referrals = new LoadedPages(async (page) => {
      // The first page waits for the kinds too, so the selection is settled before any rows are
      // handed over. For later pages the second entry is just `false`.
      const [found] = await Promise.all([fetchPage(page), page === 0 && this.#loadTypes()]);
      return found;
    });
  }

  /** Those of the selected kind. */
  get shown(): readonly ReferralRecord[] {
    // The state is compared again although it was asked for: a row with another state than this
    // list's is not shown.
    const isShown = ({ type, state }: ReferralRecord) =>
      type === this.selectedType.value && state === this.state;
    return (this.referrals.value ?? []).filter(isShown);
  }

  async cancelReferral(referral: ReferralRecord): Promise<void> {
    const problem = await whileWaiting(() => this.#cancel(referral));
    if (problem) showErrorToast(problem);
    else {
      // Removes the row without waiting for the back end. If there are no further pages, nothing
      // is loaded after this.
      this.referrals.hold((this.referrals.value ?? []).filter(({ id }) => id !== referral.id));
      showSuccessToast(translate('SPONSORSHIP.SHOW_SUCCESS_TOAST'));
    }
    // What was refused may have changed meanwhile, and what follows a gap begins elsewhere on the next page.
    if (problem || this.referrals.hasMore) void this.referrals.load();
  }

  async #loadTypes(): Promise<void> {
    const types = await fetchRequestTypes();
    this.types.value = types;
    // Only before the first rows are there. Later loads from the start fetch the kinds again, and
    // must not undo the customer's choice.
    if (types[0] && !this.referrals.value) this.selectedType.value = types[0].key;
  }

  /** Nothing once it is taken back, else why not. */
  async #cancel(referral: ReferralRecord): Promise<string | undefined> {
    // Failures become text here instead of being thrown, so `cancelReferral` has a single value to
    // decide by.
    try {
      await this.sponsorships.cancelSponsoring(referral);
      return undefined;
    } catch (error) {
      debugLog('An invitation could not be taken back', error);
      // The answer may have been lost: then the list tells.
      const isListed = isOpenEnd(error) ? await this.#isStillListed(referral) : true;
      // Has to be settled before the last line, where an undefined `isListed` would pass for an
      // invitation that was taken back.
      if (isListed === undefined) return translate('SPONSORSHIP.CANCEL_UNKNOWN');
      const reason = reasonOf(error, 'SPONSORSHIP.ERROR', 'SPONSORSHIP.TRY_LATER');
      // No longer listed means that the request did its work and only the answer was lost, so this
      // counts as success.
      return isListed ? `${translate('SPONSORSHIP.CANCEL_ERROR')} ${reason}` : undefined;
    }
  }

  /** On whatever page it stands. Nothing when nobody can tell. */
  async #isStillListed({ id }: ReferralRecord): Promise<boolean | undefined> {
    const fetchPage = this.sponsorships.referrals(this.msisdn, this.state);
    try {
      // Ends when the invitation is found or the last page is through; a page that fails ends it
      // as undecided, even if earlier pages were read.
      for (let page = 0; ; page++) {
        const { rows, isLast } = await fetchPage(page);
        const isHere = rows.some((each) => each.id === id);
        if (isHere || isLast) return isHere;
      }
    } catch (error) {
      debugLog('Nobody can tell whether an invitation is still open', error);
      return undefined;
    }
  }
}
