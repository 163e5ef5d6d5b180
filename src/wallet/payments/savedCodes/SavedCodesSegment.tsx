import { useEffect, useState } from 'preact/hooks';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { fitsQrCode } from '../../../widgets/codes/fitsQrCode';
import { keepQrCode, QR_CODES } from '../../../widgets/codes/keepQrCode';
import { QrCode } from '../../../widgets/codes/QrCode';
import { ScanRow } from '../../../widgets/codes/ScanRow';
import { SlidingRow } from '../../../widgets/contacts/SlidingRow';
import type { FavoriteItem } from '../../../widgets/favorites/FavoriteItem';
import { FavoriteList } from '../../../widgets/favorites/FavoriteList';
import { FavoritesRepository } from '../../../widgets/favorites/FavoritesRepository';
import { removeFavorite } from '../../../widgets/favorites/removeFavorite';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { CardList } from '../../../widgets/sections/CardList';
import { ListRow } from '../../../widgets/sections/ListRow';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { NoticeLine } from '../../../widgets/sections/NoticeLine';
import { type ShowActionBar, useActionBar } from '../../../widgets/sheets/useActionBar';
import { useStore } from '../../../widgets/useStore';
import styles from './SavedCodesSegment.module.css';

/** Codes that the customer has to show now and then, such as that of a loyalty card. */
export function SavedCodesSegment({ onBar }: { onBar: ShowActionBar }) {
  useActionBar(onBar, { buttons: 'back' });
  const list = useStore(() => new FavoriteList(container.get(FavoritesRepository), QR_CODES));
  const [opened, setOpened] = useState<string>();
  useEffect(() => void list.load(), [list]);

  const add = async () => {
    if (await keepQrCode()) list.showKept();
  };
  return (
    <>
      <ScanRow label={translate('QR_PAGE.ADD_CARD')} onTap={add} />
      <LoadedList list={list} emptyText={translate('QR_PAGE.NO_REGISTERED_CARD')} emptyIcon="yondo-qrcode">
        {(codes) => (
          <CardList>
            {codes.map((code) => (
              <li key={code.value}>
                <SlidingRow
                  actionLabel={translate('FAVORITE.DELETE')}
                  onAction={() => removeFavorite(list, code, 'QR_PAGE.OTHER_CONFIRM_DELETION')}
                >
                  <SavedCode
                    code={code}
                    isOpen={opened === code.value}
                    onTap={() => setOpened(opened === code.value ? undefined : code.value)}
                  />
                </SlidingRow>
              </li>
            ))}
          </CardList>
        )}
      </LoadedList>
    </>
  );
}

interface SavedCodeProps {
  code: FavoriteItem;
  isOpen: boolean;
  onTap: () => void;
}

function SavedCode({ code: { name, value }, isOpen, onTap }: SavedCodeProps) {
  return (
    <>
      <ListRow
        title={<strong>{name || value}</strong>}
        note={name && <span class={styles.value}>{value}</span>}
        end={<AppIcon name={isOpen ? 'chevron-up' : 'chevron-down'} size={20} />}
        onTap={onTap}
      />
      {isOpen && (
        <div class={styles.code}>
          {fitsQrCode(value) ? (
            <QrCode text={value} size={200} label={name} />
          ) : (
            <NoticeLine text={translate('QR_PAGE.CODE_TOO_LONG')} />
          )}
        </div>
      )}
    </>
  );
}
