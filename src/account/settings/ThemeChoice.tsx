import { translate } from '../../core/translations/translate';
import { themeRegistry } from '../../widgets/theme/followTheme';
import styles from './ThemeChoice.module.css';

interface ThemeChoiceProps {
  value: string;
  onChange: (theme: string) => unknown;
}

/** The colours that the app can be drawn in, each as a dot. The operator may have added some. */
export function ThemeChoice({ value, onChange }: ThemeChoiceProps) {
  return (
    <fieldset class={styles.themes}>
      <legend>{translate('SETTINGS.CHOOSE_THEME')}</legend>
      {[...themeRegistry.schemes.value].map(([key, { primary }]) => (
        <input
          key={key}
          type="radio"
          name="theme"
          aria-label={translate(`SETTINGS.THEMES.${key}`, { fallbackKey: key })}
          style={{ background: primary }}
          checked={key === value}
          onChange={() => onChange(key)}
        />
      ))}
    </fieldset>
  );
}
