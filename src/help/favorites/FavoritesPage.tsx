import { useEffect, useMemo, useState } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { loadOnTap } from '../../backend/loadOnTap';
import { needRemoteConfig } from '../../backend/needRemoteConfig';
import { reasonOf } from '../../backend/reasonOf';
import { trackEvent, trackScreen } from '../../backend/tracking';
import { MiniServices } from '../../catalogue/MiniServices';
import { builtInServices } from '../../catalogue/services/builtInServices';
import { serviceName } from '../../catalogue/services/Service';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { isAppRoute, joinQuery, queryText } from '../../core/navigation/address';
import { NavDirection } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { explainDeadLink } from '../../widgets/dialogs/explainDeadLink';
import { askForFavorite } from '../../widgets/favorites/askForFavorite';
import { changeFavorites } from '../../widgets/favorites/changeFavorites';
import type { FavoriteItem } from '../../widgets/favorites/FavoriteItem';
import { FavoriteList } from '../../widgets/favorites/FavoriteList';
import { FavoriteRow } from '../../widgets/favorites/FavoriteRow';
import { FavoritesRepository } from '../../widgets/favorites/FavoritesRepository';
import { favoriteText } from '../../widgets/favorites/favoriteText';
import { removeFavorite } from '../../widgets/favorites/removeFavorite';
import { showAddFavoriteSheet } from '../../widgets/favorites/showAddFavoriteSheet';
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

/** What these hold only a camera can read. */
const QR_CODES = 'QR_CODES';

/**
 * What the customer has kept, one kind at a time. A form opens the page with the kind that it uses: then more can be
 * added, and a tap on a favourite takes it back to the form.
 */
export function FavoritesPage({ params, query, data }: PageProps) {
  const { handle } = useEntry();
  const kindOfForm = textOf(fieldsOf(data).key) ?? params.key;
  const kindsKnown = useStore(
    () => new Loaded(fetchKinds, (error) => reasonOf(error, '', 'SETTINGS.FAVORITES.FAILED')),
  );
  const kinds = kindsKnown.value ?? [];
  const [chosen, setChosen] = useState(kindOfForm);
  const kind = chosen ?? kinds[0];
  const list = useMemo(() => kind && new FavoriteList(container.get(FavoritesRepository), kind), [kind]);
  useEffect(() => {
    trackScreen('manageMarketPlaceFavoriteList', 'ManageMarketPlaceFavoriteListPage');
    void kindsKnown.load();
  }, [kindsKnown]);
  useLoadedAgain(kindsKnown);
  useEffect(() => {
    if (!list) return;
    trackEvent('manage_favorite_list', { service_name: nameOf(list.key) });
    void list.load();
    if (holdsServices(list.key)) void container.get(MiniServices).load();
  }, [list]);

  const isForForm = kind !== undefined && kind === kindOfForm && !holdsServices(kind);
  const pick = (favorite: FavoriteItem) =>
    query.redirect ? handOver(favorite, query.redirect) : handle.close(favorite);
  const add = async () => {
    if (list && (await askFor(list.key))) list.showKept();
  };
  return (
    <BasicPage
      header={<PageHeader title={translate('SETTINGS.FAVORITES.TITLE')} />}
      bottom={
        <ActionButtonRow
          buttons={isForForm ? 'both' : 'back'}
          continueLabel={translate('SETTINGS.FAVORITES.ADD')}
          onContinue={add}
        />
      }
    >
      <div class={styles.page}>
        {kinds.length > 0 && (
          <SelectField
            label={translate('SETTINGS.FAVORITES.SERVICE')}
            options={[...new Set([...kinds, ...(kind ? [kind] : [])])].map((value) => ({
              value,
              label: nameOf(value),
            }))}
            value={kind}
            onChange={setChosen}
          />
        )}
        {list ? (
          <Favorites list={list} onPick={isForForm ? pick : undefined} />
        ) : (
          <LoadedList
            list={kindsKnown}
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
  list: FavoriteList;
  onPick?: (favorite: FavoriteItem) => unknown;
}

function Favorites({ list, onPick }: FavoritesProps) {
  const areServices = holdsServices(list.key);
  const named = areServices ? withServiceName : (favorite: FavoriteItem) => favorite;
  const label = (key: string, { name, value }: FavoriteItem) =>
    translate(key, { params: { NAME: name || favoriteText(value) } });
  return (
    <LoadedList list={list} emptyText={translate('SETTINGS.FAVORITES.NOT_FOUND')} emptyIcon="favoris">
      {(favorites) => (
        <CardList>
          {favorites.map(named).map((favorite) => (
            <li key={favorite.value} class={styles.row}>
              <FavoriteRow
                favorite={favorite}
                icon="favoris"
                hidesValue={areServices || list.key === QR_CODES}
                onTap={onPick && (() => onPick(favorite))}
              />
              <span class={styles.buttons}>
                {!areServices && (
                  <HeaderButton
                    icon="edit"
                    label={label('SETTINGS.FAVORITES.RENAME', favorite)}
                    onTap={() => rename(list, favorite)}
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

/** They are chosen on the page that shows them, such as home. */
function holdsServices(kind: string): boolean {
  return kind.endsWith('.FAV_SERVICES');
}

/** Published services have theirs from the platform. */
function withServiceName(favorite: FavoriteItem): FavoriteItem {
  const { value } = favorite;
  const service =
    builtInServices.get(value) ?? container.get(MiniServices).all.find(({ id }) => id === value);
  return { ...favorite, name: service ? serviceName(service) : favorite.name };
}

async function askFor(kind: string): Promise<boolean> {
  if (kind !== QR_CODES) return showAddFavoriteSheet({ key: kind });
  const { keepQrCode } = await loadOnTap(() => import('../../widgets/codes/keepQrCode'));
  return keepQrCode();
}

/** The kinds that the operator lets customers look after here. */
async function fetchKinds(): Promise<readonly string[]> {
  const { value } = await needRemoteConfig('FAVORITES_KEYS_LIST');
  return (value ?? '').split(';').flatMap((kind) => kind.trim() || []);
}

/** Forms of the operator's own pages may bring kinds that have no name here. */
function nameOf(kind: string): string {
  return translate(`SETTINGS.FAVORITES.SERVICES.${kind.replaceAll('.', '_')}`, {
    fallbackKey: 'SETTINGS.FAVORITES.SERVICES.OTHER',
  });
}

/** The address may name any page that takes a number; it must be one of the app's own. */
async function handOver(favorite: FavoriteItem, page: string): Promise<void> {
  if (!isAppRoute(page)) return explainDeadLink();
  const { value: to, name } = favorite;
  const direction = NavDirection.REPLACE;
  try {
    await openRoute(joinQuery(page, queryText({ to, name })), { arguments: favorite, direction });
  } catch (error) {
    debugLog('A favourite is wanted by a page that doesn’t open', error);
    await explainDeadLink(error);
  }
}

function rename(list: FavoriteList, favorite: FavoriteItem): Promise<boolean> {
  return askForFavorite({
    ...favorite,
    title: translate('SETTINGS.FAVORITES.RENAME_TITLE'),
    valueIs: list.key === QR_CODES ? 'hidden' : 'fixed',
    save: ({ name }) =>
      changeFavorites(() => list.rename(favorite, name), { failed: 'SETTINGS.FAVORITES.RENAME_FAILED' }),
  });
}
