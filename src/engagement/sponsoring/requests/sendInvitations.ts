import { type ApiError, isOpenEnd } from '../../../backend/ApiError';
import { hasUnclearWords } from '../../../backend/acceptedAnswer';
import { reasonOf } from '../../../backend/reasonOf';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { type InvitationBody, SponsorshipRepository } from '../SponsorshipRepository';
import type { Person } from './ChosenPeople';

/** What became of one invitation. */
export interface SponsoringRequestStatus {
  person: Person;
  /** "unknown" when it may have gone: no answer came, or one that may mean anything. */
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
      if (isOpenEnd(error)) return { person, end: 'unknown', problem: whereToLook(error) };
      const reason = reasonOf(error, refusalKeys, 'SPONSORSHIP.FAILED');
      // The operator's texts may name the number.
      const problem = translate(reason, { params: { X: storedNumberText(person.msisdn) } });
      return { person, end: 'refused', problem };
    }
  };
  return whileWaiting(() => Promise.all(people.map(invite)));
}

function whereToLook(error: ApiError): string {
  if (!hasUnclearWords(error)) return translate('SPONSORSHIP.INVITE_UNKNOWN');
  return `${error.message}\n${translate('SPONSORSHIP.TRACE')}`;
}
