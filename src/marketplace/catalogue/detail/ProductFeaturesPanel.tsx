import { useEffect, useRef } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import type { CategoryWithItems } from '../products/CategoryWithItems';
import { colourName } from './colourName';
import styles from './ProductFeaturesPanel.module.css';
import type { ProductStore } from './ProductStore';

/** As the back end calls it in every language. */
const COLOUR = 'Couleur';
const IS_COLOUR = /^#[\da-f]{6}$/i;

/** What the customer can choose: a size, a colour and the like. */
export function ProductFeaturesPanel({ store }: { store: ProductStore }) {
  const features = store.features.value ?? [];
  if (!features.length) return null;
  return (
    <div class={styles.panel}>
      {features.map((feature) => (
        <FeatureChooser
          key={feature.label}
          feature={feature}
          chosen={store.choices.value[feature.label]}
          isForgotten={store.forgotten.value.includes(feature.label)}
          onChange={(value) => store.choose(feature.label, value)}
        />
      ))}
      {store.variant.problem && (
        <p class={styles.problem} role="alert">
          {store.variant.problem}
        </p>
      )}
    </div>
  );
}

interface FeatureChooserProps {
  feature: CategoryWithItems;
  chosen: string | undefined;
  isForgotten: boolean;
  onChange: (value: string) => void;
}

function FeatureChooser({ feature: { label, values }, chosen, isForgotten, onChange }: FeatureChooserProps) {
  const place = useRef<HTMLFieldSetElement>(null);
  useEffect(() => {
    if (isForgotten) place.current?.scrollIntoView({ block: 'nearest' });
  }, [isForgotten]);
  const isColour = label === COLOUR;
  return (
    <fieldset ref={place} class={styles.feature}>
      <legend>{isColour ? translate('MARKETPLACE.COLOUR') : label}</legend>
      <div class={styles.values}>
        {values.map((value) => {
          const isDisc = isColour && IS_COLOUR.test(value);
          return (
            <button
              key={value}
              type="button"
              class={isDisc ? styles.disc : styles.chip}
              style={isDisc ? { color: value } : undefined}
              aria-label={isDisc ? colourName(value) : value}
              aria-pressed={value === chosen}
              onClick={() => onChange(value)}
            >
              {!isDisc && value}
            </button>
          );
        })}
      </div>
      {isForgotten && (
        <p class={styles.problem} role="alert">
          {translate('MARKETPLACE.TO_CHOOSE')}
        </p>
      )}
    </fieldset>
  );
}
