import { openOnTap } from '../backend/openOnTap';

/** Plays what a channel sends at this moment. The player is fetched when somebody wants to watch something. */
export async function playChannel(
  url: string,
  { title, description }: { title?: string; description?: string } = {},
): Promise<void> {
  await openOnTap(
    () => import('../widgets/video/showVideoPlayer'),
    ({ showVideoPlayer }) => showVideoPlayer({ url, isLive: true, title, description }),
  );
}
