import type { StoryItem } from '../../StoryItem';
import type { MediaState } from '../StoryPlayback';

/** What each kind of slide is given. */
export interface MediaProps {
  slide: StoryItem;
  /** What makes a sound or moves does so only then. */
  isPlaying: boolean;
  onState: (state: MediaState) => void;
  /** In seconds. */
  onLength: (length: number) => void;
}
