import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { useStore } from '../../widgets/useStore';
import { PinChange } from './PinChange';
import { PinChangeForm } from './PinChangeForm';

/** For the PIN that the operator has sent to a customer who had forgotten the last one. */
export function ResetPinPage() {
  const change = useStore(() => new PinChange(container.get(ApiClient)));
  useEffect(() => trackScreen('resetPin', 'ResetPinPage'), []);
  return <PinChangeForm title={translate('SERVICES_NAME.RESET_MY_PIN_CODE')} change={change} />;
}
