import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { askPin } from '../../session/askPin';
import { showMessageSheet } from '../../widgets/sheets/showMessageSheet';
import { showPleaseWait } from '../../widgets/wait/showPleaseWait';

/** Nothing is sent yet: the back end has no call for it. */
export async function showCardActivationRequest(): Promise<void> {
  const { msisdn } = container.get(StoreData).data;
  const agrees = await showMessageSheet(
    translate('CARD_ACTIVATION.REQUEST', { params: { NUMBER: String(msisdn) } }),
    { title: translate('CARD_ACTIVATION.TITLE'), cancelLabel: translate('CARD_ACTIVATION.REFUSE') },
  );
  if (agrees && (await askPin())) showPleaseWait().close();
}
