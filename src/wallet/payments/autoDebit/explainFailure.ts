import { reasonOf } from '../../../backend/reasonOf';

export function explainFailure(error: unknown, fallback: string): string {
  return reasonOf(error, 'AUTO_DEBIT_PAGE.ERROR', fallback);
}
