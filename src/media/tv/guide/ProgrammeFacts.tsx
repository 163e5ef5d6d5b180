import type { ComponentChildren } from 'preact';
import { translate } from '../../../core/translations/translate';
import styles from './ProgrammeFacts.module.css';
import type { TvProgramme } from './TvProgramme';

interface ProgrammeFactsProps {
  programme: TvProgramme;
  /** Stands beside the title. */
  aside?: ComponentChildren;
  /** When it is shown. */
  children?: ComponentChildren;
}

export function ProgrammeFacts({ programme, aside, children }: ProgrammeFactsProps) {
  const { title, category, language } = programme;
  return (
    <span class={styles.facts}>
      <span class={styles.heading}>
        <strong class={styles.title}>{title}</strong>
        {aside}
      </span>
      {category && <span>{category}</span>}
      {children}
      {language && <span>{translate('CORNER_TV.LANGUAGE', { params: { LANGUAGE: language } })}</span>}
    </span>
  );
}
