import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { cleanNumber } from '../../core/values/phoneNumber';
import { openOutside } from '../../platform/openOutside';
import { IconActionButton } from '../sheets/IconActionButton';
import { useStore } from '../useStore';
import type { Receipt } from './Receipt';
import styles from './ReceiptDetails.module.css';
import { ReceiptPicture } from './ReceiptPicture';
import { ReceiptView } from './ReceiptView';

interface ReceiptDetailsProps {
  receipt: Receipt;
  /** In the picture, where that mustn't say the same. */
  receiptForOthers?: Receipt;
  /** Of the picture that can be shared. */
  fileName: string;
  /** Whom the customer may want to call about it. */
  phone?: string;
  /** Further buttons. */
  children?: ComponentChildren;
}

/** What a list tells about one of its payments, to be looked at and sent to somebody. */
export function ReceiptDetails(props: ReceiptDetailsProps) {
  const { receipt, receiptForOthers = receipt, fileName, phone, children } = props;
  const picture = useStore(
    () => new ReceiptPicture({ ...receiptForOthers, footer: translate('GENERATED_BY_ZMX') }, fileName),
  );
  return (
    <>
      <ReceiptView receipt={receipt} showIllustration={false} />
      <div class={styles.actions}>
        {children}
        <IconActionButton
          icon="share"
          label={translate('LAST_TRANSACTIONS_PAGE.DOWNLOAD')}
          onTap={picture.share}
        />
        {phone && (
          <IconActionButton
            icon="phone"
            label={translate('LAST_TRANSACTIONS_PAGE.CALL')}
            onTap={() => openOutside(`tel:${cleanNumber(phone)}`)}
          />
        )}
      </div>
    </>
  );
}
