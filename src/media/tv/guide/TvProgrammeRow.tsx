import { translate } from '../../../core/translations/translate';
import { capitalize } from '../../../core/values/capitalize';
import { formatDate } from '../../../widgets/dates/formatDate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { Spoken } from '../../../widgets/Spoken';
import { ProgrammeFacts } from './ProgrammeFacts';
import type { TvProgramme } from './TvProgramme';
import styles from './TvProgrammeRow.module.css';

interface TvProgrammeRowProps {
  programme: TvProgramme;
  isNext?: boolean;
}

/** What is still to come. */
export function TvProgrammeRow({ programme, isNext = false }: TvProgrammeRowProps) {
  const { start, end } = programme;
  return (
    <div class={styles.row}>
      <ProgrammeFacts
        programme={programme}
        aside={isNext && <span class={styles.next}>{translate('CORNER_TV.NEXT_PROGRAM')}</span>}
      >
        <span class={styles.time}>
          {capitalize(formatDate(start, 'EEEE, dd/MM/yyyy'))}
          <Spoken>, </Spoken>
          <AppIcon name="clock" size={16} />
          {`${formatDate(start, 'HH:mm')} - ${formatDate(end, 'HH:mm')}`}
        </span>
      </ProgrammeFacts>
    </div>
  );
}
