import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { trackScreen } from '../../backend/tracking';
import { openService } from '../../catalogue/openService';
import { container } from '../../core/Container';
import { NavDirection } from '../../core/navigation/Navigator';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { PinToReplace } from '../../session/pin/PinToReplace';
import { TextButton } from '../../widgets/sheets/TextButton';
import { useStore } from '../../widgets/useStore';
import { PinChange } from './PinChange';
import { PinChangeForm } from './PinChangeForm';

export function ManagePinPage({ data }: PageProps) {
  const change = useStore(() => {
    const justTyped = data instanceof PinToReplace ? data.pin : undefined;
    return new PinChange(container.get(ApiClient), justTyped);
  });
  useEffect(() => trackScreen('managePin', 'ManagePinPage'), []);
  return (
    <PinChangeForm title={translate('SETTINGS.CHANGE_CODE')} change={change}>
      <TextButton label={translate('SETTINGS.FORGET_CODE')} onTap={openForgottenPin} />
    </PinChangeForm>
  );
}

function openForgottenPin(): void {
  void openService('/account/zmy/forgot-pin', { direction: NavDirection.ROOT });
}
