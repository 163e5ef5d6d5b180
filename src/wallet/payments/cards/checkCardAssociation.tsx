import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { pay } from '../../../payment/pay';
import { UserService } from '../../../session/UserService';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import { cardConfirmation } from './cardConfirmation';

/** Asks the customer about a payment card that an agent has handed out in this number's name. */
export async function checkCardAssociation(): Promise<void> {
  try {
    const answer = await container.get(ApiClient).getJson('/userId/shouldConfirmCardAssociation');
    const isDue = String((answer as { message?: unknown } | null)?.message) === 'true';
    if (isDue && (await agreesToCard())) await pay(cardConfirmation());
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
