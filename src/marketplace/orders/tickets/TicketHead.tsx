import type { ComponentChildren } from 'preact';
import { imageFromSource } from '../../../widgets/images/imageFromSource';
import { eventDateText } from '../../catalogue/events/eventDateText';
import type { TicketModel } from '../../catalogue/events/TicketModel';
import styles from './TicketHead.module.css';

interface TicketHeadProps {
  ticket: TicketModel;
  /** Beneath the name. */
  note?: ComponentChildren;
  end?: ComponentChildren;
}

/** Which event a ticket is for. */
export function TicketHead({ ticket, note, end }: TicketHeadProps) {
  return (
    <span class={styles.head}>
      {imageFromSource(ticket.image, { width: 76, height: 76, fit: 'cover' })}
      <span class={styles.texts}>
        <strong>{ticket.name}</strong>
        {[note, eventDateText(ticket.startDate), ticket.lieu].map(
          (line, index) => line && <span key={index}>{line}</span>,
        )}
      </span>
      {end}
    </span>
  );
}
