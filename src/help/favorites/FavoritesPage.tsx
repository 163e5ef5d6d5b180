import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { MiniServices } from '../../catalogue/MiniServices';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import type { FavoriteItem } from '../../widgets/favorites/FavoriteItem';
import type { FavoriteList } from '../../widgets/favorites/FavoriteList';
import { FavoriteRow } from '../../widgets/favorites/FavoriteRow';
import { FavoritesRepository } from '../../widgets/favorites/FavoritesRepository';
import { favoriteText } from '../../widgets/favorites/favoriteText';
import { removeFavorite } from '../../widgets/favorites/removeFavorite';
import { SelectField } from '../../widgets/fields/SelectField';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { HeaderButton } from '../../widgets/frames/HeaderButton';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { CardList } from '../../widgets/sections/CardList';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { useEntry } from '../../widgets/stack/EntryContext';
import { useLoadedAgain } from '../../widgets/stack/useLoadedAgain';
import { useStore } from '../../widgets/useStore';
import styles from './FavoritesPage.module.css';
import { FavoritesStore } from './FavoritesStore';
import { handOver } from './handOver';

/**
 * What the customer has kept, one kind at a time. A form opens the page with the kind that it uses: then more can be
 * added, and a tap on a favourite takes it back to the form.
 */
export function FavoritesPage({ params, query, data }: PageProps) {
  const { handle } = useEntry();
  const store = useStore(() => {
    const kindOfForm = textOf(fieldsOf(data).key) ?? params.key;
    return new FavoritesStore(container.get(FavoritesRepository), container.get(MiniServices), kindOfForm);
  });
  useEffect(() => {
    trackScreen('manageMarketPlaceFavoriteList', 'ManageMarketPlaceFavoriteListPage');
    void store.kinds.load();
  }, [store]);
  useLoadedAgain(store.kinds);

  const { areForForm, choices, kind } = store;
  const list = store.list.value;
  const pick = (favorite: FavoriteItem) =>
    query.redirect ? handOver(favorite, query.redirect) : handle.close(favorite);
  return (
    <BasicPage
      header={<PageHeader title={translate('SETTINGS.FAVORITES.TITLE')} />}
      bottom={
        <ActionButtonRow
          buttons={areForForm ? 'both' : 'back'}
          continueLabel={translate('SETTINGS.FAVORITES.ADD')}
          onContinue={() => store.add()}
        />
      }
    >
      <div class={styles.page}>
        {choices.length > 0 && (
          <SelectField
            label={translate('SETTINGS.FAVORITES.SERVICE')}
            options={choices}
            value={kind}
            onChange={(chosen) => store.choose(chosen)}
          />
        )}
        {list ? (
          <Favorites store={store} list={list} onPick={areForForm ? pick : undefined} />
        ) : (
          <LoadedList
            list={store.kinds}
            emptyText={translate('SETTINGS.FAVORITES.NOT_FOUND')}
            emptyIcon="favoris"
          >
            {() => null}
          </LoadedList>
        )}
      </div>
    </BasicPage>
  );
}

interface FavoritesProps {
  store: FavoritesStore;
  list: FavoriteList;
  onPick?: (favorite: FavoriteItem) => unknown;
}

function Favorites({ store, list, onPick }: FavoritesProps) {
  const label = (key: string, { name, value }: FavoriteItem) =>
    translate(key, { params: { NAME: name || favoriteText(value) } });
  return (
    <LoadedList list={list} emptyText={translate('SETTINGS.FAVORITES.NOT_FOUND')} emptyIcon="favoris">
      {(favorites) => (
        <CardList>
          {favorites
            .map((favorite) => store.named(favorite))
            .map((favorite) => (
              <li key={favorite.value} class={styles.row}>
                <FavoriteRow
                  favorite={favorite}
                  icon="favoris"
                  hidesValue={!store.areReadable}
                  onTap={onPick && (() => onPick(favorite))}
                />
                <span class={styles.buttons}>
                  {!store.areServices && (
                    <HeaderButton
                      icon="edit"
                      label={label('SETTINGS.FAVORITES.RENAME', favorite)}
                      onTap={() => store.rename(list, favorite)}
                    />
                  )}
                  <HeaderButton
                    icon="delete"
                    label={label('SETTINGS.FAVORITES.DELETE', favorite)}
                    onTap={() => removeFavorite(list, favorite)}
                  />
                </span>
              </li>
            ))}
        </CardList>
      )}
    </LoadedList>
  );
}
