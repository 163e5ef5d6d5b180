import type { Loaded } from '../../backend/Loaded';
import { LoadedContent } from '../../widgets/sections/LoadedContent';
import { SlowNetworkNote } from '../../widgets/wait/SlowNetworkNote';
import { Spinner } from '../../widgets/wait/Spinner';
import { PlainScreen } from './PlainScreen';

/** Stands in for a page whose parts are still on their way, or can't be had at the moment. */
export function LateScreen({ loaded }: { loaded: Loaded<unknown> }) {
  const waiting = (
    <>
      <Spinner />
      <SlowNetworkNote />
    </>
  );
  return (
    <PlainScreen>
      <LoadedContent loaded={loaded} skeleton={waiting}>
        {() => null}
      </LoadedContent>
    </PlainScreen>
  );
}
