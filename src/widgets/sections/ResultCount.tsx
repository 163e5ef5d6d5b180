import { translate } from '../../core/translations/translate';
import { Spoken } from '../Spoken';

/** Those who can't see a list grow short hear how much a search has left of it: 0 where there is nothing to say. */
export function ResultCount({ count }: { count: number }) {
  return <Spoken isNews>{count > 0 && translate('RESULT_COUNT', { params: { N: count } })}</Spoken>;
}
