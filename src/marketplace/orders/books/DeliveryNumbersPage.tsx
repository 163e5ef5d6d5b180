import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { useStore } from '../../../widgets/useStore';
import { askForNumber } from '../askForNumber';
import { BookPage } from './BookPage';
import { deliveryNumbers, deliveryNumberToJson } from './DeliveryNumber';

/** Whom delivery agents may call. */
export function DeliveryNumbersPage() {
  const book = useStore(() => deliveryNumbers(container.get(ApiClient)));
  const add = async () => {
    const msisdn = await askForNumber({
      title: translate('MARKETPLACE.NEW_NUMBER'),
      okLabel: translate('MARKETPLACE.ADD'),
    });
    if (msisdn) await book.add(deliveryNumberToJson(msisdn));
  };
  return (
    <BookPage
      title={translate('MARKETPLACE.MY_DELIVERY_NUMBER')}
      emptyText={translate('MARKETPLACE.NO_NUMBER')}
      icon="phone"
      book={book}
      nameOf={({ msisdn }) => spacedNumber(msisdn)}
      onAdd={add}
    />
  );
}
