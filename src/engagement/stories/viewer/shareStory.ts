import { translate } from '../../../core/translations/translate';
import { textOf } from '../../../core/values/fieldReaders';
import { shareViaSystem } from '../../../widgets/sharing/shareViaSystem';
import type { StoryItem } from '../StoryItem';

/** Sends somebody a slide's link, or that of the app. */
export async function shareStory({ title, extra = {} }: StoryItem): Promise<void> {
  const text = textOf(extra.sharetext) ?? translate('STORIES.SHARE_TEXT');
  await shareViaSystem(`${text}\n${textOf(extra.link) ?? location.origin}`, title);
}
