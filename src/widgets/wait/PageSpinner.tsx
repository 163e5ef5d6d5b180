import { SlowNetworkNote } from './SlowNetworkNote';
import { Spinner } from './Spinner';

/** In place of a page, or of most of it, that is on its way. */
export function PageSpinner() {
  return (
    <>
      <Spinner />
      <SlowNetworkNote />
    </>
  );
}
