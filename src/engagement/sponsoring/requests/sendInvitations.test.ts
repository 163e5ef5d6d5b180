import { expect, test, vi } from 'vitest';
import { ApiError } from '../../../backend/ApiError';
import { container } from '../../../core/Container';
import { setTexts } from '../../../core/translations/translate';
import { SponsorshipRepository } from '../SponsorshipRepository';
import { sendInvitations } from './sendInvitations';

vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

test('the operator’s words for a refusal name the number', async () => {
  setTexts({ SPONSORSHIP: { ERROR: { KNOWN: '{X} is with us already.' } } });
  const postSponsoring = () => Promise.reject(new ApiError('CODE:KNOWN;MESSAGE:No', 400, 'KNOWN'));
  container.bind(SponsorshipRepository, () => ({ postSponsoring }) as never);
  const people = [{ msisdn: '71000002', name: '' }];
  const [outcome] = await sendInvitations(people, { refusalKeys: 'SPONSORSHIP.ERROR' });
  expect(outcome).toMatchObject({
    end: 'refused',
    problem: '71\u00a000\u00a000\u00a002 is with us already.',
  });
});
