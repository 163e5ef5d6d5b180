import { useEffect } from 'preact/hooks';
import { reasonOf } from '../../../backend/reasonOf';
import { container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import type { FavoriteItem } from '../../../widgets/favorites/FavoriteItem';
import { FavoriteList } from '../../../widgets/favorites/FavoriteList';
import { FavoriteRow } from '../../../widgets/favorites/FavoriteRow';
import { FavoritesRepository } from '../../../widgets/favorites/FavoritesRepository';
import { showAddFavoriteSheet } from '../../../widgets/favorites/showAddFavoriteSheet';
import { AppScold } from '../../../widgets/frames/AppScold';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { CardList } from '../../../widgets/sections/CardList';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showSuccessToast } from '../../../widgets/toasts/showSuccessToast';
import { useStore } from '../../../widgets/useStore';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import styles from './FavoritesManagementPage.module.css';

/** Adds and deletes favourites of one kind. A tap on one closes the page with it, for the form that has opened the page. */
export function FavoritesManagementPage({ params, data }: PageProps) {
  const { handle } = useEntry();
  const key = textOf(fieldsOf(data).key) ?? params.key ?? 'FAVS.SERVICE.MERCHANTS';
  const list = useStore(() => new FavoriteList(container.get(FavoritesRepository), key));
  useEffect(() => void list.load(), [list]);

  const add = async () => {
    if (await showAddFavoriteSheet({ key })) list.showKept();
  };
  return (
    <AppScold
      header={<PageHeader title={translate('QR_PAGE.FAVOURITES_MANAGEMENT')} />}
      bottom={<ActionButtonRow continueLabel={translate('QR_PAGE.ADD_FAVOURITE')} onContinue={add} />}
    >
      <LoadedList list={list} emptyText={translate('QR_PAGE.NO_FAVOURITE')} emptyIcon="star">
        {(favorites) => (
          <CardList>
            {favorites.map((favorite) => (
              <li key={favorite.value} class={styles.row}>
                <FavoriteRow favorite={favorite} icon="star" onTap={() => handle.close(favorite)} />
                <HeaderButton
                  icon="delete"
                  label={translate('QR_PAGE.DELETE_FAVOURITE', { params: { NAME: favorite.name } })}
                  onTap={() => remove(list, favorite)}
                />
              </li>
            ))}
          </CardList>
        )}
      </LoadedList>
    </AppScold>
  );
}

async function remove(list: FavoriteList, favorite: FavoriteItem): Promise<void> {
  try {
    await whileWaiting(() => list.remove(favorite));
    showSuccessToast(translate('QR_PAGE.FAVOURITE_DELETED'));
  } catch (error) {
    showErrorToast(reasonOf(error, 'FO', 'QR_PAGE.DELETE_FAILED'));
  }
}
