import { signal } from '@preact/signals';
import { useEffect, useState } from 'preact/hooks';
import { container } from '../../core/Container';
import { openRoute } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { isBlankText } from '../../core/values/hasLength';
import { AppTextField } from '../fields/AppTextField';
import { SwitchRow } from '../fields/SwitchRow';
import type { IconName } from '../icons/AppIcon';
import { CardList } from '../sections/CardList';
import { LoadedList } from '../sections/LoadedList';
import { SectionTitle } from '../sections/SectionTitle';
import { ActionButton } from '../sheets/ActionButton';
import { useInSight } from '../stack/useInSight';
import { showErrorToast } from '../toasts/showErrorToast';
import { useStore } from '../useStore';
import { FavoriteForms } from './FavoriteForms';
import type { FavoriteItem } from './FavoriteItem';
import { FavoriteList } from './FavoriteList';
import { FavoriteRow } from './FavoriteRow';
import { FavoritesRepository } from './FavoritesRepository';
import styles from './FavoritesStrip.module.css';
import { favoriteValue } from './favoriteValue';
import { keepFavorite } from './keepFavorite';

/** What stands in the form, and may be kept for the next time. */
interface Candidate extends Pick<FavoriteItem, 'value' | 'extra'> {
  name?: string;
  /** Its form has not looked at it yet. */
  isUnchecked?: boolean;
}

interface FavoritesStripProps {
  /** Such as "FAVS.SERVICE.CASHOUT". */
  favoritesKey: string;
  icon: IconName;
  onPick: (favorite: FavoriteItem) => unknown;
  /** Offers to keep this, unless it is kept already. */
  candidate?: Candidate;
  hidesList?: boolean;
}

/** Beneath the first field of a form: what the customer has kept for it, each one tap away, and the way to keep more. */
export function FavoritesStrip({ favoritesKey, icon, onPick, candidate, hidesList }: FavoritesStripProps) {
  const list = useStore(() => new FavoriteList(container.get(FavoritesRepository), favoritesKey));
  const isInSight = useInSight();
  // Something may have been kept elsewhere while the list was hidden, such as on a receipt.
  useEffect(() => {
    if (!hidesList) list.showKept();
  }, [list, hidesList]);
  useEffect(() => {
    if (isInSight) void list.load();
  }, [list, isInSight]);

  const wanted = candidate && favoriteValue(favoritesKey, candidate.value);
  const isKept = list.value?.some(({ value }) => value === wanted);
  const manage = async () => {
    const picked = await openRoute(`/settings/favorites/${favoritesKey}`);
    if (picked) await onPick(picked as FavoriteItem);
  };
  return (
    <div class={styles.strip}>
      {candidate?.value && !isKept && <KeepRow key={candidate.value} list={list} candidate={candidate} />}
      {!hidesList && (
        <section>
          <SectionTitle
            title={translate('LISTE_FAVORIES')}
            actionLabel={translate('SETTINGS.FAVORITES.MANAGE_FAVORITES')}
            onTap={manage}
          />
          <LoadedList
            list={list}
            emptyText={translate('SETTINGS.FAVORITES.NOT_FOUND')}
            emptyIcon="favoris"
            places={2}
          >
            {(favorites) => (
              <CardList>
                {favorites.map((favorite) => (
                  <li key={favorite.value}>
                    <FavoriteRow favorite={favorite} icon={icon} onTap={() => onPick(favorite)} />
                  </li>
                ))}
              </CardList>
            )}
          </LoadedList>
        </section>
      )}
    </div>
  );
}

function KeepRow({ list, candidate }: { list: FavoriteList; candidate: Candidate }) {
  const [isWanted, setWanted] = useState(false);
  const [name] = useState(() => signal(''));
  const toggle = (isOn: boolean) => {
    name.value = (isOn && candidate.name) || '';
    setWanted(isOn);
  };
  const keep = async () => {
    const { isUnchecked, value } = candidate;
    const take = isUnchecked && (await container.get(FavoriteForms).load());
    const taken = take ? await take(list.key, value) : candidate;
    if (typeof taken === 'string') showErrorToast(taken);
    else if (await keepFavorite({ ...taken, key: list.key, name: name.value.trim() })) list.showKept();
  };
  return (
    <div class={styles.keep}>
      <SwitchRow label={translate('ADD_FAVORIES')} isOn={isWanted} onChange={toggle} />
      {isWanted && (
        <>
          <AppTextField label={translate('NAME_FAVORIES')} value={name} required />
          <ActionButton
            label={translate('ADD_NEW_FAVORITE')}
            onTap={isBlankText(name.value) ? undefined : keep}
          />
        </>
      )}
    </div>
  );
}
