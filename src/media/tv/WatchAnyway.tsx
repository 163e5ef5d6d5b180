import { useEffect, useState } from 'preact/hooks';
import type { Loaded } from '../../backend/Loaded';
import { translate } from '../../core/translations/translate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import { playChannel } from '../playChannel';
import type { TvChannel } from './buckets/TvBucket';
import type { ChannelGuide } from './guide/ChannelGuide';
import styles from './WatchAnyway.module.css';

/** The programme is only a help: nobody waits for it longer to watch what is paid for. */
const PATIENCE_MS = 3000;

interface WatchAnywayProps {
  guide: Loaded<readonly ChannelGuide[]>;
  channel: TvChannel | undefined;
}

/** Plays a channel of which nobody knows what it shows: elsewhere a tap on its programme does. */
export function WatchAnyway({ guide: { value, problem }, channel }: WatchAnywayProps) {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  const isUnknown = value ? !value.length : isLate || problem !== undefined;
  const { streamingUrl, name } = channel ?? {};
  if (!isUnknown || !streamingUrl) return null;
  return (
    <div class={styles.watch}>
      <ActionButton
        label={translate('CORNER_TV.WATCH')}
        icon={<AppIcon name="play" size={20} />}
        filled
        onTap={() => playChannel(streamingUrl, { title: name })}
      />
    </div>
  );
}
