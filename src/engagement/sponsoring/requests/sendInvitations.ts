import { isOpenEnd } from '../../../backend/ApiError';
import { reasonOf } from '../../../backend/reasonOf';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { type InvitationBody, SponsorshipRepository } from '../SponsorshipRepository';
import type { Person } from './ChosenPeople';

/** What became of one invitation. */
export interface SponsoringRequestStatus {
  person: Person;
  /** "unknown" when no answer came: it may have gone. */
  end: 'sent' | 'refused' | 'unknown';
  /** Why it isn't sent, or where to look. */
  problem?: string;
}

/** Each number is a request of its own: one that fails leaves the others alone. */
export function sendInvitations(
  people: readonly Person[],
  rules: Pick<InvitationBody, 'type'> & { refusalKeys: string },
): Promise<SponsoringRequestStatus[]> {
  const { refusalKeys, ...body } = rules;
  const invite = async (person: Person): Promise<SponsoringRequestStatus> => {
    try {
      await container
        .get(SponsorshipRepository)
        .postSponsoring({ device: 'all', child: person.msisdn, ...body });
      return { person, end: 'sent' };
    } catch (error) {
      debugLog('An invitation was not accepted', error);
      if (isOpenEnd(error)) return { person, end: 'unknown', problem: translate('SPONSORSHIP.UNKNOWN') };
      return { person, end: 'refused', problem: reasonOf(error, refusalKeys, 'SPONSORSHIP.FAILED') };
    }
  };
  return whileWaiting(() => Promise.all(people.map(invite)));
}
