import { useEffect, useRef } from 'preact/hooks';
import { trackEvent } from '../../../backend/tracking';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { saveFile } from '../../../platform/saveFile';
import { shareFiles } from '../../../platform/shareFiles';
import { QrCode } from '../../../widgets/codes/QrCode';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { TextButton } from '../../../widgets/sheets/TextButton';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showSuccessToast } from '../../../widgets/toasts/showSuccessToast';
import type { TicketModel } from '../../catalogue/events/TicketModel';
import { drawTicket } from './drawTicket';
import { levelOf } from './levelOf';
import styles from './MyTicketTile.module.css';
import { TicketDetailSection } from './TicketDetailSection';
import { TicketHead } from './TicketHead';
import { type TicketsStore, ticketId } from './TicketsStore';

/** As wide as the tile lets it be: readers see a small code only from close by. */
const CODE_SIZE = 260;

/** One ticket. Open, it shows its code. */
export function MyTicketTile({ ticket, store }: { ticket: TicketModel; store: TicketsStore }) {
  const isOpen = store.selectedId.value === ticketId(ticket);
  return (
    <article class={styles.tile}>
      <button
        type="button"
        class={styles.head}
        aria-expanded={isOpen}
        onClick={() => (isOpen ? store.close() : void store.select(ticket))}
      >
        <TicketHead
          ticket={ticket}
          note={ticket.category}
          end={<AppIcon name={isOpen ? 'chevron-up' : 'chevron-down'} size={20} />}
        />
      </button>
      {isOpen && <OpenTicket ticket={ticket} store={store} />}
    </article>
  );
}

function OpenTicket({ ticket, store }: { ticket: TicketModel; store: TicketsStore }) {
  const { type, code, validationState } = ticket;
  return (
    <div class={styles.open}>
      {type && (
        <p>
          {translate('MARKETPLACE.TICKET.TYPE_TICKET')} <strong>{type}</strong>
        </p>
      )}
      {code && <TicketCode ticket={ticket} code={code} onAssign={() => store.assignTicket(ticket)} />}
      {validationState && <TicketDetailSection ticket={ticket} />}
    </div>
  );
}

interface TicketCodeProps {
  ticket: TicketModel;
  code: string;
  onAssign: () => Promise<void>;
}

/** What is read at the door, and what can be done with it before. */
function TicketCode({ ticket, code, onAssign }: TicketCodeProps) {
  const { name, validated } = ticket;
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => place.current?.scrollIntoView({ block: 'nearest' }), []);
  return (
    <>
      <div ref={place} class={styles.code}>
        <QrCode
          text={code}
          size={CODE_SIZE}
          label={translate('MARKETPLACE.TICKET.QR_CODE', { params: { NUMBER: spacedNumber(code) } })}
        />
      </div>
      <p>
        {translate('MARKETPLACE.TICKET.NUMBER_TICKET')} <strong>{spacedNumber(code)}</strong>
      </p>
      {levelOf(ticket) === 0 && (
        <div class={styles.ways}>
          <ActionButton
            label={translate(validated ? 'MARKETPLACE.TICKET.VALIDATED' : 'MARKETPLACE.TICKET.ASSIGN')}
            onTap={validated ? undefined : onAssign}
          />
          <ActionButton label={translate('MARKETPLACE.TICKET.SHARE')} onTap={() => shareTicket(name, code)} />
        </div>
      )}
      <TextButton
        icon="download"
        label={translate('MARKETPLACE.TICKET.DOWNLOAD')}
        onTap={() => downloadTicketImage(name, code)}
      />
    </>
  );
}

async function shareTicket(name: string, code: string): Promise<void> {
  try {
    const outcome = await shareFiles([asFile(await drawTicket(code), code)]);
    if (outcome === 'saved') showSuccessToast(translate('MARKETPLACE.TICKET.DOWNLOAD_TICKET'));
    trackEvent('share_on_social_media', { content_name: name });
  } catch (error) {
    debugLog('The ticket could not be shared', error);
    showErrorToast(translate('MARKETPLACE.TICKET.FAILED_SHARE_TICKET'));
  }
}

/** For the door, where there may be no network. */
async function downloadTicketImage(name: string, code: string): Promise<void> {
  try {
    saveFile(asFile(await drawTicket(code, [name, spacedNumber(code)]), code));
    showSuccessToast(translate('MARKETPLACE.TICKET.DOWNLOAD_TICKET'));
  } catch (error) {
    debugLog('The ticket could not be saved', error);
    showErrorToast(translate('MARKETPLACE.TICKET.FAILED_DOWNLOAD_TICKET'));
  }
}

function asFile(picture: Blob, code: string): File {
  return new File([picture], `yondo-${code}.png`, { type: 'image/png' });
}
