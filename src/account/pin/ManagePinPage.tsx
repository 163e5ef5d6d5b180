import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { trackScreen } from '../../backend/tracking';
import { openService } from '../../catalogue/openService';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { NavDirection } from '../../core/navigation/Navigator';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { mustChangePin } from '../../session/pin/pinFacts';
import { TextButton } from '../../widgets/sheets/TextButton';
import { useStore } from '../../widgets/useStore';
import { PinChange } from './PinChange';
import { PinChangeForm } from './PinChangeForm';

export function ManagePinPage() {
  const change = useStore(() => {
    // Only the back end knows: a link could say so to anybody.
    const isForced = mustChangePin.in(container.get(StoreData));
    return new PinChange(container.get(ApiClient), isForced ? findFirstPin : undefined);
  });
  useEffect(() => trackScreen('managePin', 'ManagePinPage'), []);
  return (
    <PinChangeForm title={translate('SETTINGS.CHANGE_CODE')} change={change}>
      <TextButton label={translate('SETTINGS.FORGET_CODE')} onTap={openForgottenPin} />
    </PinChangeForm>
  );
}

/** The one that the customer has just typed, else the one that every account starts with. */
async function findFirstPin(): Promise<string | undefined> {
  const { pinToReplace } = container.get(PinKeeper);
  if (pinToReplace) return pinToReplace;
  const entry = await fetchRemoteConfig('DEFAULT_ZMX_PIN');
  return entry && (entry.value ?? container.get(AppConfig).text('defaultPin'));
}

function openForgottenPin(): void {
  void openService('/account/zmy/forgot-pin', { direction: NavDirection.ROOT });
}
