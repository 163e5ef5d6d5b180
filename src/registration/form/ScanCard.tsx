import { useEffect } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import type { IdDocumentType } from '../answers/IdDocumentType';
import { DownloadNote } from '../frame/DownloadNote';
import { NATIONAL_CARD } from './RegistrationForm';
import styles from './ScanCard.module.css';
import type { SelfRegistration } from './SelfRegistration';

interface ScanCardProps {
  registration: SelfRegistration;
  type: IdDocumentType;
}

/** Saves the customer most of the typing. The reader is fetched once this is shown. */
export function ScanCard({ registration, type }: ScanCardProps) {
  const { reader } = registration.card;
  useEffect(() => void reader.start(), [reader]);
  return (
    <div class={styles.card}>
      <p>
        {type.code === NATIONAL_CARD
          ? translate('SELF_SUBSCRIPTION.SCAN_OMANG_BACK')
          : translate('SELF_SUBSCRIPTION.SCAN_ID_INFORMATION', { params: { x: type.label } })}
      </p>
      {reader.value ? (
        <ActionButton
          label={translate('SELF_SUBSCRIPTION.SCAN')}
          icon={<AppIcon name="camera" size={20} />}
          onTap={() => registration.scanCard()}
          filled
        />
      ) : (
        <DownloadNote download={reader} problem={translate('SELF_SUBSCRIPTION.NO_READER')} />
      )}
    </div>
  );
}
