import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { pay } from '../../../payment/pay';
import { UserService } from '../../../session/UserService';
import { HtmlText } from '../../../widgets/dialogs/HtmlText';
import { showMessageSheet } from '../../../widgets/sheets/showMessageSheet';
import { cardConfirmation } from './cardConfirmation';

/** Asks whether a payment card that an agent hands out belongs to the customer, who says so with the PIN. */
export async function confirmCard(): Promise<void> {
  if (await agreesToCard()) await pay(cardConfirmation());
}

function agreesToCard(): Promise<boolean> {
  const { firstName, lastName } = container.get(UserService).currentUser.info;
  const question = (
    <>
      <strong>
        {firstName} {lastName}
        <br />
        {spacedNumber(container.get(StoreData).ownNumber)}
      </strong>
      <HtmlText html={translate('CARD_ASSOCIATION.CONTENT')} />
    </>
  );
  return showMessageSheet(question, {
    title: translate('CARD_ASSOCIATION.TITLE'),
    okLabel: translate('VALIDATE'),
    cancelLabel: translate('CANCEL'),
  });
}
