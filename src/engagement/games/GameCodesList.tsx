import type { Loaded } from '../../backend/Loaded';
import { translate } from '../../core/translations/translate';
import { withHour } from '../../widgets/dates/dateTexts';
import { formatDate } from '../../widgets/dates/formatDate';
import { IconMark } from '../../widgets/icons/IconMark';
import { CardList } from '../../widgets/sections/CardList';
import { ListRow } from '../../widgets/sections/ListRow';
import { LoadedList } from '../../widgets/sections/LoadedList';
import styles from './GameCodesList.module.css';
import type { GameTicket } from './JackpotRepository';

interface GameCodesListProps {
  tickets: Loaded<readonly GameTicket[]>;
  onSelect: (token: string) => unknown;
}

/** The codes that the customer can still play. */
export function GameCodesList({ tickets, onSelect }: GameCodesListProps) {
  return (
    <LoadedList list={tickets} emptyText={translate('WEEKEND_WIN.NO_CODES')} emptyIcon="ticket">
      {(found) => (
        <CardList>
          {found.map((ticket) => (
            <li key={ticket.token}>
              <GameCodeTile ticket={ticket} onSelect={() => onSelect(ticket.token)} />
            </li>
          ))}
        </CardList>
      )}
    </LoadedList>
  );
}

function GameCodeTile({ ticket, onSelect }: { ticket: GameTicket; onSelect: () => unknown }) {
  const { token, validity, validTill } = ticket;
  return (
    <ListRow
      mark={<IconMark icon="ticket" />}
      title={<strong>{token}</strong>}
      note={
        validity && validTill && <em>{translate('TILL', { params: { DATE: lastMoment(validTill) } })}</em>
      }
      end={validity && <span class={styles.validity}>{validity}</span>}
      onTap={onSelect}
    />
  );
}

/** "12/03 à 14:05" */
function lastMoment(date: Date): string {
  return withHour(formatDate(date, 'dd/MM'), date);
}
