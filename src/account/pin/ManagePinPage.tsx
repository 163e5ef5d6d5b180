import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { trackScreen } from '../../backend/tracking';
import { openService } from '../../catalogue/openService';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { NavDirection } from '../../core/navigation/Navigator';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { TextButton } from '../../widgets/sheets/TextButton';
import { useStore } from '../../widgets/useStore';
import { PinChange } from './PinChange';
import { PinChangeForm } from './PinChangeForm';

export function ManagePinPage({ query }: PageProps) {
  const change = useStore(() => {
    const hasDefaultPin = query.withDefaultPin === 'true';
    return new PinChange(container.get(ApiClient), hasDefaultPin ? defaultPin : undefined);
  });
  useEffect(() => trackScreen('managePin', 'ManagePinPage'), []);
  return (
    <PinChangeForm title={translate('SETTINGS.CHANGE_CODE')} change={change}>
      <TextButton label={translate('SETTINGS.FORGET_CODE')} onTap={openForgottenPin} />
    </PinChangeForm>
  );
}

function defaultPin(): string {
  return configValue('DEFAULT_ZMX_PIN', 'text', container.get(AppConfig).text('defaultPin'));
}

function openForgottenPin(): void {
  void openService('/account/zmy/forgot-pin', { direction: NavDirection.ROOT });
}
