import { reasonOf } from '../../../backend/reasonOf';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { type InvitationBody, SponsorshipRepository } from '../SponsorshipRepository';
import type { Person } from './ChosenPeople';

/** What became of one invitation. */
export interface SponsoringRequestStatus {
  msisdn: string;
  /** Why it failed. */
  problem?: string;
}

/** Each number is a request of its own: one that fails leaves the others alone. */
export function sendInvitations(
  people: readonly Person[],
  rules: Pick<InvitationBody, 'type'> & { refusalKeys: string },
): Promise<SponsoringRequestStatus[]> {
  const { refusalKeys, ...body } = rules;
  const invite = async ({ msisdn }: Person): Promise<SponsoringRequestStatus> => {
    try {
      await container.get(SponsorshipRepository).postSponsoring({ device: 'all', child: msisdn, ...body });
      return { msisdn };
    } catch (error) {
      debugLog('An invitation was not accepted', error);
      return { msisdn, problem: reasonOf(error, refusalKeys, 'SPONSORSHIP.FAILED') };
    }
  };
  return whileWaiting(() => Promise.all(people.map(invite)));
}
