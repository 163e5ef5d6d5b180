import { container } from '../../../core/Container';
import { goBack } from '../../../core/navigation/navigation';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { pay } from '../../../payment/pay';
import { UserService } from '../../../session/UserService';
import { HtmlText } from '../../../widgets/dialogs/HtmlText';
import { showMessageSheet } from '../../../widgets/sheets/showMessageSheet';
import { cardConfirmation } from './cardConfirmation';
import { declinedCard } from './declinedCard';

/** Asks whether a payment card that an agent hands out belongs to the customer, who says so with the PIN. */
export async function confirmCard(): Promise<void> {
  if (await agreesToCard()) await pay(cardConfirmation());
}

function agreesToCard(): Promise<boolean> {
  const storeData = container.get(StoreData);
  const { firstName, lastName } = container.get(UserService).currentUser.info;
  const question = (
    <>
      <strong>
        {firstName} {lastName}
        <br />
        {spacedNumber(storeData.ownNumber)}
      </strong>
      <HtmlText html={translate('CARD_ASSOCIATION.CONTENT')} />
    </>
  );
  return showMessageSheet(question, {
    title: translate('CARD_ASSOCIATION.TITLE'),
    okLabel: translate('VALIDATE'),
    cancelLabel: translate('CANCEL'),
    onCancel: () => {
      void storeData.keepForCustomer(declinedCard.as(true));
      goBack();
    },
  });
}
