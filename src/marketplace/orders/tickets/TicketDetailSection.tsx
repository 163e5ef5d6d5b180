import { AppIcon } from '../../../widgets/icons/AppIcon';
import type { TicketModel } from '../../catalogue/events/TicketModel';
import { levelOf } from './levelOf';
import styles from './TicketDetailSection.module.css';

/** The checks that a ticket goes through, and which of them it has passed. */
export function TicketDetailSection({ ticket }: { ticket: TicketModel }) {
  const current = levelOf(ticket);
  return (
    <ol class={styles.steps}>
      {ticket.steps.map(({ id, name, level }) => (
        <li key={id} class={styles.step} data-reached={level <= current}>
          {name}
          <span class={styles.mark}>
            <AppIcon name="success" size={30} />
          </span>
        </li>
      ))}
    </ol>
  );
}
