import { useEffect, useRef } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { useLoadedAgain } from '../../../widgets/stack/useLoadedAgain';
import type { CategoryWithItems } from '../products/CategoryWithItems';
import type { PhysicalShop } from '../products/PhysicalShop';
import { colourName } from './colourName';
import styles from './ProductFeaturesPanel.module.css';
import type { ProductStore } from './ProductStore';

/** As the back end calls it in every language. */
const COLOUR = 'Couleur';
const IS_COLOUR = /^#[\da-f]{6}$/i;

/** What the customer can choose: a size, a colour and the like. */
export function ProductFeaturesPanel({ store }: { store: ProductStore }) {
  useLoadedAgain(store.features);
  useLoadedAgain(store.matches);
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
      {store.matches.problem && (
        <p class={styles.problem} role="alert">
          {store.matches.problem}
        </p>
      )}
      {store.others.value && <OtherProducts store={store} products={store.others.value} />}
    </div>
  );
}

function OtherProducts({ store, products }: { store: ProductStore; products: readonly PhysicalShop[] }) {
  const byName = new Map(products.map((product) => [product.name, product]));
  return (
    <div class={styles.panel} role="alert">
      <p class={styles.problem}>{translate('MARKETPLACE.NO_SUCH_VARIANT')}</p>
      {byName.size > 0 && <p>{translate('MARKETPLACE.OTHER_VARIANTS')}</p>}
      <div class={styles.values}>
        {[...byName].map(([name, product]) => (
          <button key={name} type="button" class={styles.chip} onClick={() => store.changeTo(product)}>
            {name}
          </button>
        ))}
      </div>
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
  const name = isColour ? translate('MARKETPLACE.COLOUR') : label;
  return (
    <fieldset ref={place} class={styles.feature} aria-label={name}>
      <b aria-hidden="true">{name}</b>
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
          {translate('MARKETPLACE.TO_CHOOSE', { params: { NAME: name } })}
        </p>
      )}
    </fieldset>
  );
}
