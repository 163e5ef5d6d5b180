import { translate } from '../../../core/translations/translate';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import type { SponsoringRequestStatus } from './sendInvitations';
import styles from './showRequestResults.module.css';

const ICONS = { sent: 'success', refused: 'close', unknown: 'clock' } as const;

/** Lists what became of each number. */
export async function showRequestResults(outcomes: readonly SponsoringRequestStatus[]): Promise<void> {
  await showAppBottomSheet(
    <>
      <h2 class={styles.title}>{translate('SPONSORSHIP.DETAILS_TITLE')}</h2>
      <ul>
        {outcomes.map(({ person: { msisdn }, end, problem }) => {
          const CHILD = storedNumberText(msisdn);
          return (
            <li key={msisdn} class={styles.row} data-failed={end !== 'sent'}>
              <AppIcon name={ICONS[end]} />
              <span>
                <strong>{CHILD}</strong>
                {problem ?? translate('SPONSORSHIP.RESUME_SUCCESS_MESSAGE', { params: { CHILD } })}
              </span>
            </li>
          );
        })}
      </ul>
    </>,
    { buttons: 'back', cancelLabel: translate('CLOSE'), mayGoBack: () => true },
  );
}
