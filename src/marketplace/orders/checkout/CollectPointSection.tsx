import { useEffect } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { SelectField } from '../../../widgets/fields/SelectField';
import { CardList } from '../../../widgets/sections/CardList';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import type { CollectPoint } from './CollectPoint';
import type { CollectPointChoice } from './CollectPointChoice';
import styles from './CollectPointSection.module.css';

/** Where the customer fetches the order. */
export function CollectPointSection({ choice }: { choice: CollectPointChoice }) {
  const { points, city, agency } = choice;
  useEffect(() => {
    if (!points.value) void points.load();
  }, [points]);
  const asOptions = (names: readonly string[]) => names.map((value) => ({ value, label: value }));
  return (
    <LoadedList
      list={points}
      shown={choice.shown.value}
      emptyText={translate('MARKETPLACE.NO_COLLECT_POINT')}
      emptyIcon="agence"
    >
      {(shown) => (
        <>
          <SelectField
            label={translate('MARKETPLACE.CHOOSE_COUNTRY')}
            hint={translate('MARKETPLACE.ALL_CITIES')}
            options={asOptions(choice.cities.value)}
            value={city.value}
            onChange={(name) => choice.chooseCity(name)}
          />
          {city.value && (
            <SelectField
              label={translate('MARKETPLACE.CHOOSE_AGENCIES')}
              hint={translate('MARKETPLACE.ALL_AGENCIES')}
              options={asOptions([...new Set(choice.inCity.value.map(({ name }) => name))])}
              value={agency.value}
              onChange={(name) => {
                agency.value = name;
              }}
            />
          )}
          <CardList>
            {shown.map((point) => (
              <li key={point.id}>
                <PointOption
                  point={point}
                  isChosen={choice.chosen === point}
                  onChoose={() => choice.choose(point)}
                />
              </li>
            ))}
          </CardList>
        </>
      )}
    </LoadedList>
  );
}

interface PointOptionProps {
  point: CollectPoint;
  isChosen: boolean;
  onChoose: () => void;
}

function PointOption({ point, isChosen, onChoose }: PointOptionProps) {
  const { name, region, adresse, tel, bp } = point;
  return (
    <label class={styles.point}>
      <input type="radio" name="collect-point" checked={isChosen} onChange={onChoose} />
      <span>
        <strong>{name}</strong>
        {[adresse, region, tel, bp].filter(Boolean).map((line) => (
          <span key={line}>{line}</span>
        ))}
      </span>
    </label>
  );
}
