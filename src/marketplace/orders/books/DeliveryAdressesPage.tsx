import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { useStore } from '../../../widgets/useStore';
import { askForAddress } from './askForAddress';
import { BookPage } from './BookPage';
import { deliveryAddresses, deliveryAddressToJson } from './DeliveryAddress';

/** The places where the customer has things brought. */
export function DeliveryAdressesPage() {
  const book = useStore(() => deliveryAddresses(container.get(ApiClient)));
  useEffect(() => trackScreen('deliveryAdresses', 'DeliveryAdressesPage'), []);
  const add = async () => {
    const place = await askForAddress();
    if (place) await book.add(deliveryAddressToJson(place, container.get(StoreData).ownNumber));
  };
  return (
    <BookPage
      title={translate('MARKETPLACE.ADRESSES_DELIVERY')}
      emptyText={translate('MARKETPLACE.NO_ADDRESS')}
      icon="agence"
      book={book}
      nameOf={({ address }) => address}
      onAdd={add}
    />
  );
}
