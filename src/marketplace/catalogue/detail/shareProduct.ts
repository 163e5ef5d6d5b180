import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { shareViaSystem } from '../../../widgets/sharing/shareViaSystem';
import { productAddress } from '../cards/openProductDetail';
import { type PhysicalShop, priceOf } from '../products/PhysicalShop';

/** Sends somebody the address of a product's page. */
export async function shareProduct(product: PhysicalShop): Promise<void> {
  const price = priceOf(product);
  const subject = [product.name, price !== undefined && formatMoney(price), product.partner];
  await shareViaSystem(
    `${translate('MARKETPLACE.SHARE_STOCK')} ${location.origin}${productAddress(product)}`,
    subject.filter(Boolean).join(' | '),
  );
}
