import type { Loaded } from '../../backend/Loaded';
import { translate } from '../../core/translations/translate';
import { LoadedContent } from '../../widgets/sections/LoadedContent';
import { PageSpinner } from '../../widgets/wait/PageSpinner';
import { PlainScreen } from './PlainScreen';

/** Stands in for a page whose parts are still on their way, or can't be had at the moment. */
export function LateScreen({ loaded }: { loaded: Loaded<unknown> }) {
  return (
    <PlainScreen>
      <LoadedContent
        loaded={loaded}
        skeleton={<PageSpinner />}
        drawProblem={() => translate('NETWORK_COMPONENT.FAILED_TO_ACCESS_INTERNET')}
      >
        {() => null}
      </LoadedContent>
    </PlainScreen>
  );
}
