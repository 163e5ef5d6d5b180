import { ApiClient } from '../../../backend/ApiClient';
import { parseServerResponse } from '../../../backend/parseServerResponse';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { askPin } from '../../../session/askPin';
import { UserService } from '../../../session/UserService';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { OneButton } from '../../../widgets/sheets/ActionButtonRow';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';

/** Asks the customer about a payment card that an agent has handed out in this number's name. */
export async function checkCardAssociation(): Promise<void> {
  try {
    const answer = await container.get(ApiClient).getJson('/userId/shouldConfirmCardAssociation');
    const isDue = String((answer as { message?: unknown } | null)?.message) === 'true';
    if (isDue && (await agreesToCard())) await confirmCard();
  } catch (error) {
    debugLog('Nobody knows whether a card waits', error);
  }
}

function agreesToCard(): Promise<boolean> {
  const { firstName, lastName } = container.get(UserService).currentUser.info;
  const params = {
    NAME: `${firstName} ${lastName}`.trim(),
    MSISDN: spacedNumber(String(container.get(StoreData).data.msisdn)),
  };
  return showAppBottomSheet(
    <>
      <h2>{translate('CARD_ASSOCIATION.TITLE')}</h2>
      <p>{translate('CARD_ASSOCIATION.CONTENT', { params })}</p>
    </>,
    { okLabel: translate('VALIDATE'), cancelLabel: translate('CANCEL') },
  );
}

async function confirmCard(): Promise<void> {
  const secret = await askPin();
  if (secret === null) return;
  try {
    await whileWaiting(() => container.get(ApiClient).postJson('/userId/confirmAssociation', { secret }));
  } catch (error) {
    const REASON = error instanceof Error ? parseServerResponse('CARD_ASSOCIATION', error.message) : '';
    await showErrorDialog(translate('CARD_ASSOCIATION.ERROR_RESUME_MSG', { params: { REASON } }));
    return;
  }
  await showSuccessDialog(translate('CARD_ASSOCIATION.SUCCESS_RESUME_MSG'), { buttons: OneButton.OK });
}
