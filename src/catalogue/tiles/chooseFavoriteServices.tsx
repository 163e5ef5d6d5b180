/*
 * Opens a panel in which taps build an ordered list of service ids, and resolves with that list
 * once it has been stored. The choice lives in one signal that the counter, the tiles, their
 * places and the save button all read. Saving closes the layer with the ids only after the
 * repository has taken them; quitting closes it without a value, which callers read as no new
 * choice.
 */
import { useSignal } from '@preact/signals';
import { reasonOf } from '../../backend/reasonOf';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import type { Layer } from '../../core/navigation/PageStack';
import { translate } from '../../core/translations/translate';
import { FavoritesRepository } from '../../widgets/favorites/FavoritesRepository';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../widgets/sheets/openPanel';
import { PanelContent } from '../../widgets/sheets/PanelContent';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { showToast } from '../../widgets/toasts/showToast';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { MOST } from '../loadFavoriteServices';
import type { Service } from '../services/Service';
import styles from './chooseFavoriteServices.module.css';
import { ServiceTile } from './ServiceTile';

interface ServicesChoice {
  /** The list that is chosen, such as "HOME.FAV_SERVICES". */
  favoritesKey: string;
  /**
   * Should include each id in shown: one without a tile here would count towards the total, yet
   * could not be tapped away.
   */
  services: readonly Service[];
  /** The ids of those that the page shows now. */
  shown: readonly string[];
}

type Ids = readonly string[];

/** Lets the customer choose the services of a page, in the order of the taps. Nothing unless there is a new choice. */
export function chooseFavoriteServices(choice: ServicesChoice): Promise<Ids | undefined> {
  const sheet = openPanel<Ids>((layer) => <ChoiceSheet {...choice} layer={layer} />, {
    label: translate('FAVORITE_MANAGER_TITLE'),
  });
  return sheet.result;
}

function ChoiceSheet({ favoritesKey, services, shown, layer }: ServicesChoice & { layer: Layer<Ids> }) {
  const chosen = useSignal(shown);
  const toggle = (id: string) => {
    // The signal notices a new array, not a change inside the old one, so both branches replace
    // it. Taking B out of A, B, C moves C from place 3 to 2; tapping B again then puts it last.
    if (chosen.value.includes(id)) chosen.value = chosen.value.filter((each) => each !== id);
    else if (chosen.value.length < MOST) chosen.value = [...chosen.value, id];
    else showToast(translate('MAXIMUM_NUMBER_FAVORITES', { params: { X: MOST } }));
  };
  const save = async () => {
    // The position in the array carries the customer's order, and the id serves as both value and
    // name.
    const items = chosen.value.map((id) => ({ key: favoritesKey, value: id, name: id, extra: null }));
    try {
      await whileWaiting(() => container.get(FavoritesRepository).bulkAddFavorites(favoritesKey, items));
      // Comes after the save, so a failed one skips it: the panel stays open with the choice
      // intact, and the customer can try again.
      layer.close(chosen.value);
    } catch (error) {
      debugLog('The chosen services could not be saved', error);
      showErrorToast(reasonOf(error, 'FO', 'FAVORITE.FAILED'));
    }
  };
  // Fewer than MOST can't be saved, and toggle adds none beyond it.
  const foot = (
    <ActionButtonRow
      continueLabel={translate('FAVORITE.SAVE')}
      continueDisabled={chosen.value.length < MOST}
      onContinue={save}
      onQuit={() => layer.close()}
    />
  );
  return (
    <>
      <div class={styles.head}>
        <h2>{translate('FAVORITE_MANAGER_TITLE')}</h2>
        <span>
          <strong>{chosen.value.length}</strong> / {MOST}
        </span>
      </div>
      <PanelContent foot={foot}>
        <div class={styles.grid}>
          {services.map((service) => (
            <div key={service.id} class={styles.service} data-place={placeOf(service, chosen.value)}>
              <ServiceTile
                service={service}
                isChosen={chosen.value.includes(service.id)}
                onTap={() => toggle(service.id)}
              />
            </div>
          ))}
        </div>
      </PanelContent>
    </>
  );
}

/** As the badge shows it: 1 for the first. */
function placeOf({ id }: Service, chosen: readonly string[]): number | undefined {
  // A service that isn't chosen gives -1 + 1 = 0, which becomes undefined, so its tile gets no
  // place; the second one chosen gives 2.
  return chosen.indexOf(id) + 1 || undefined;
}
