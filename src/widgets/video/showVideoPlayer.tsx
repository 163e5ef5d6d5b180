import { translate } from '../../core/translations/translate';
import { openPanel } from '../sheets/openPanel';
import styles from './showVideoPlayer.module.css';
import { type VideoPlayerProps, VideoPlayerView } from './VideoPlayerView';

type ShownVideo = Omit<VideoPlayerProps, 'fullScreen' | 'autoPlay' | 'embedded'>;

/** Plays a film over the whole app, and ends when the customer has closed it. */
export function showVideoPlayer({ controls = true, ...video }: ShownVideo): Promise<void> {
  return openPanel(
    () => (
      <div class={styles.screen}>
        <VideoPlayerView {...video} controls={controls} autoPlay fullScreen />
      </div>
    ),
    { placement: 'full', isDismissible: false, label: video.title || translate('VIDEO.CONTROLS') },
  ).result;
}
