import { translate } from '../../../core/translations/translate';
import { capitalize } from '../../../core/values/capitalize';
import { formatDate } from '../../../widgets/dates/formatDate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import type { TvProgramme } from './TvProgramme';
import styles from './TvProgrammeRow.module.css';

interface TvProgrammeRowProps {
  programme: TvProgramme;
  isNext?: boolean;
}

export function TvProgrammeRow({ programme, isNext = false }: TvProgrammeRowProps) {
  const { title, category, language, start, end } = programme;
  return (
    <div class={styles.row}>
      <span class={styles.heading}>
        <strong class={styles.title}>{title}</strong>
        {isNext && <span class={styles.next}>{translate('CORNER_TV.NEXT_PROGRAM')}</span>}
      </span>
      {category && <span>{category}</span>}
      <span class={styles.time}>
        {capitalize(formatDate(start, 'EEEE, dd/MM/yyyy'))}
        <AppIcon name="clock" size={16} />
        {`${formatDate(start, 'HH:mm')} - ${formatDate(end, 'HH:mm')}`}
      </span>
      {language && <span>{translate('CORNER_TV.LANGUAGE', { params: { LANGUAGE: language } })}</span>}
    </div>
  );
}
