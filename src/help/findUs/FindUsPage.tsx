import { useEffect, useState } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { Loaded } from '../../backend/Loaded';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { type Fields, readRows, textOf } from '../../core/values/fieldReaders';
import { SegmentedTabs } from '../../widgets/choices/SegmentedTabs';
import { followOwnLink } from '../../widgets/dialogs/followOwnLink';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { IconCaption } from '../../widgets/icons/IconCaption';
import { AppImage } from '../../widgets/images/AppImage';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../widgets/useStore';
import styles from './FindUsPage.module.css';

/** A way to reach the operator. */
interface Channel {
  type: string;
  code: string;
  link: string;
  picture: string;
}

export function FindUsPage() {
  const channels = useStore(() => new Loaded(loadChannels));
  const [chosen, setChosen] = useState<string>();
  useEffect(() => {
    trackScreen('findUs', 'FindUsPage');
    void channels.load();
  }, [channels]);

  const types = [...new Set(channels.value?.map(({ type }) => type))];
  const selected = chosen ?? types[0];
  return (
    <BasicPage
      header={<PageHeader title={translate('FIND_US.TITLE')} />}
      bottom={<ActionButtonRow buttons="back" />}
    >
      {types.length > 1 && (
        <SegmentedTabs
          label={translate('FIND_US.TITLE')}
          segments={types.map((key) => ({ key, label: nameOf('TYPE', key) }))}
          selectedKey={selected}
          onChange={setChosen}
        />
      )}
      <LoadedList list={channels} emptyText={translate('FIND_US.NO_ITEMS')} emptyIcon="retrouvez-nous">
        {(all) => (
          <div class={styles.channels}>
            {all
              .filter(({ type }) => type === selected)
              .map((channel) => (
                <button
                  key={channel.code}
                  type="button"
                  class={styles.channel}
                  onClick={() => followOwnLink(channel.link)}
                >
                  <IconCaption
                    image={<AppImage source={channel.picture} size={60} />}
                    caption={nameOf('CODE', channel.code)}
                  />
                </button>
              ))}
          </div>
        )}
      </LoadedList>
    </BasicPage>
  );
}

async function loadChannels(): Promise<readonly Channel[]> {
  return readRows(await container.get(ApiClient).getJson('/social-medias'), readChannel);
}

function readChannel({ type, code, link, media }: Fields): Channel | undefined {
  const key = textOf(code);
  const target = textOf(link);
  if (!key || !target) return undefined;
  return { type: textOf(type) ?? '', code: key, link: target, picture: textOf(media) ?? 'internet-mobile' };
}

/** The operator may add channels that the app has no name for yet. */
function nameOf(kind: 'TYPE' | 'CODE', key: string): string {
  return translate(`MARKETPLACE.${kind}.${key.toUpperCase()}`, { fallbackKey: key });
}
