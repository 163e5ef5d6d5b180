import { translate } from '../../../core/translations/translate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { Spoken } from '../../../widgets/Spoken';
import type { TicketModel } from '../../catalogue/events/TicketModel';
import { levelOf } from './levelOf';
import styles from './TicketDetailSection.module.css';

/** The checks that a ticket goes through, and which of them it has passed. */
export function TicketDetailSection({ ticket }: { ticket: TicketModel }) {
  const current = levelOf(ticket);
  return (
    <ol class={styles.steps}>
      {ticket.steps.map(({ id, name, level }) => {
        const isPassed = level <= current;
        return (
          <li key={id} class={styles.step} data-reached={isPassed}>
            {name}
            <span class={styles.mark}>
              <AppIcon name={isPassed ? 'success' : 'ring'} size={30} />
              <Spoken>
                {translate(isPassed ? 'MARKETPLACE.TICKET.PASSED' : 'MARKETPLACE.TICKET.NOT_PASSED')}
              </Spoken>
            </span>
          </li>
        );
      })}
    </ol>
  );
}
