import { reasonOf } from '../../../backend/reasonOf';

export function guideProblem(error: unknown): string {
  return reasonOf(error, 'LAST_TRANSACTIONS_PAGE', 'CORNER_TV.ERROR.GETTING_PROGRAMS_BY_CHANNEL');
}
