import { trackEvent, trackScreen } from '../../backend/tracking';
import { playChannel } from '../playChannel';

/** Plays a channel; `name` says in the analytics what was watched. */
export function watchStream(link: string, name: string | undefined): Promise<void> {
  trackScreen('stream-video', 'StreamVideoPage');
  trackEvent('view_stream', { channel: name });
  return playChannel(link);
}
