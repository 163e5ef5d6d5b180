import { type Signal, signal } from '@preact/signals';
import { translate } from '../../../core/translations/translate';
import { ChipRow } from '../../../widgets/choices/ChipRow';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import { EVERYTHING, FILTERS, type ProgrammeFilter } from './ProgrammeFilter';
import styles from './showProgramFilter.module.css';

const TITLES = { language: 'CORNER_TV.FILTER_LANGUAGES', category: 'CORNER_TV.FILTER_CATEGORIES' };

/** What the customer wants to see of a programme; nothing when the sheet is left. */
export async function showProgramFilter(options: ProgrammeFilter): Promise<ProgrammeFilter | undefined> {
  const chosen = signal(EVERYTHING);
  const agrees = await showAppBottomSheet(<TvFilterOptions options={options} chosen={chosen} />, {
    okLabel: translate('CORNER_TV.FILTER'),
    cancelLabel: translate('BACK'),
    mayGoBack: () => true,
  });
  return agrees ? chosen.value : undefined;
}

interface TvFilterOptionsProps {
  options: ProgrammeFilter;
  chosen: Signal<ProgrammeFilter>;
}

function TvFilterOptions({ options, chosen }: TvFilterOptionsProps) {
  const toggle = (name: keyof ProgrammeFilter, option: string) => {
    const before = chosen.value[name];
    const others = before.filter((each) => each !== option);
    chosen.value = {
      ...chosen.value,
      [name]: others.length < before.length ? others : [...before, option],
    };
  };
  return (
    <div class={styles.options}>
      <h2>{translate('CORNER_TV.FILTER_BY')}</h2>
      {FILTERS.filter((name) => options[name].length).map((name) => (
        <section key={name}>
          <h3>{translate(TITLES[name])}</h3>
          <ChipRow
            label={translate(TITLES[name])}
            chips={options[name].map((option) => ({ key: option, label: withCapital(option) }))}
            selected={chosen.value[name]}
            onSelect={(option) => toggle(name, option)}
            wraps
          />
        </section>
      ))}
    </div>
  );
}

/** Languages have small letters in French. All others stay: "VF" is no word. */
function withCapital(option: string): string {
  return option.charAt(0).toUpperCase() + option.slice(1);
}
