import { loadOnTap } from '../backend/loadOnTap';

/** Plays what a channel sends at this moment. The player is fetched when somebody wants to watch something. */
export async function playChannel(
  url: string,
  { title, description }: { title?: string; description?: string } = {},
): Promise<void> {
  const { showVideoPlayer } = await loadOnTap(() => import('../widgets/video/showVideoPlayer'));
  await showVideoPlayer({ url, isLive: true, title, description });
}
