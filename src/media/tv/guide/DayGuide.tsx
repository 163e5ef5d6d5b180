import { DayName } from '../../../widgets/dates/DayName';
import { groupByDay } from '../../../widgets/dates/groupByDay';
import { isSameSlot } from './ChannelGuide';
import styles from './DayGuide.module.css';
import type { TvProgramme } from './TvProgramme';
import { TvProgrammeRow } from './TvProgrammeRow';

interface DayGuideProps {
  programmes: readonly TvProgramme[];
  next: TvProgramme | undefined;
}

/** What a channel will show, under the days on which it does. */
export function DayGuide({ programmes, next }: DayGuideProps) {
  return (
    <>
      {groupByDay(programmes, ({ start }) => start).map(({ date, items }) => (
        <section key={date.getTime()} class={styles.day}>
          <h2>
            <DayName date={date} />
          </h2>
          {items.map((programme, place) => (
            <TvProgrammeRow
              key={place}
              programme={programme}
              isNext={next !== undefined && isSameSlot(programme, next)}
            />
          ))}
        </section>
      ))}
    </>
  );
}
