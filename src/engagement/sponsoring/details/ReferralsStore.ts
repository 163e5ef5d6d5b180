import { signal } from '@preact/signals';
import { isOpenEnd } from '../../../backend/ApiError';
import { Loaded } from '../../../backend/Loaded';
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
  readonly selectedType = signal('SPONSORING');
  readonly referrals = new Loaded(async () => {
    const [types, found] = await Promise.all([
      fetchRequestTypes(),
      this.sponsorships.getReferrals(this.msisdn, this.state),
    ]);
    this.types.value = types;
    if (types[0] && !this.referrals.value) this.selectedType.value = types[0].key;
    return found;
  });

  constructor(
    private readonly sponsorships: SponsorshipRepository,
    private readonly msisdn: string,
    readonly state: ReferralState,
  ) {}

  /** Those of the selected kind. */
  get shown(): readonly ReferralRecord[] {
    const isShown = ({ type, state }: ReferralRecord) =>
      type === this.selectedType.value && state === this.state;
    return (this.referrals.value ?? []).filter(isShown);
  }

  async cancelReferral(referral: ReferralRecord): Promise<void> {
    try {
      await whileWaiting(() => this.sponsorships.cancelSponsoring(referral));
    } catch (error) {
      debugLog('An invitation could not be taken back', error);
      await this.#explain(error, referral);
      return;
    }
    this.referrals.hold((this.referrals.value ?? []).filter((each) => each !== referral));
    showSuccessToast(translate('SPONSORSHIP.SHOW_SUCCESS_TOAST'));
  }

  /** However it has ended, the list tells what holds: the answer may have been lost. */
  async #explain(error: unknown, { id }: ReferralRecord): Promise<void> {
    await whileWaiting(() => this.referrals.load());
    const isOpen = isOpenEnd(error);
    const isThere = this.shown.some((each) => each.id === id);
    if (isOpen && !isThere) showSuccessToast(translate('SPONSORSHIP.SHOW_SUCCESS_TOAST'));
    else if (isOpen && this.referrals.problem) showErrorToast(translate('SPONSORSHIP.CANCEL_UNKNOWN'));
    else {
      const reason = reasonOf(error, 'SPONSORSHIP.ERROR', 'SPONSORSHIP.TRY_LATER');
      showErrorToast(`${translate('SPONSORSHIP.CANCEL_ERROR')} ${reason}`);
    }
  }
}
