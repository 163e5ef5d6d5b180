import { translate } from '../../core/translations/translate';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import { SlowNetworkNote } from '../../widgets/wait/SlowNetworkNote';
import { Spinner } from '../../widgets/wait/Spinner';
import { PlainScreen } from './PlainScreen';
import type { MissingService } from './useMiniService';

/** Stands in for a mini-service that is on its way, or can't be had. */
export function NotFoundYet({ is, find }: { is: MissingService; find: () => Promise<void> }) {
  if (is === 'unknown') return <PlainScreen>{translate('SCREENS.UNKNOWN')}</PlainScreen>;
  if (is === 'loading') {
    return (
      <PlainScreen>
        <Spinner />
        <SlowNetworkNote />
      </PlainScreen>
    );
  }
  return (
    <PlainScreen>
      <p role="alert">{translate('NETWORK_COMPONENT.FAILED_TO_ACCESS_INTERNET')}</p>
      <ActionButton label={translate('TRY_AGAIN')} onTap={find} filled />
    </PlainScreen>
  );
}
