import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { chooseFile } from '../../platform/chooseFile';
import type { PictureLimits } from '../../platform/shrinkPicture';
import { pickPicture } from '../../widgets/camera/pickPicture';
import { takeVideo, type VideoWish } from '../../widgets/camera/takeVideo';
import { showContactChoiceSheet } from '../../widgets/contacts/showContactChoiceSheet';
import type { PickedMedia } from '../../widgets/fields/PickedFileTile';

type MediaRequest = PictureLimits & VideoWish;

/** A picture, a film or any other file of the customer's; nothing when the customer gives up. */
export async function pickMedia(type: string, request: MediaRequest): Promise<PickedMedia | undefined> {
  if (type === 'image') return pickImage(request);
  const file = await (type === 'video' ? pickVideo(request) : chooseFile('*/*'));
  return file && { kind: type === 'video' ? 'video' : 'document', name: file.name, bytes: await read(file) };
}

async function pickImage(request: MediaRequest): Promise<PickedMedia | undefined> {
  const source = await chooseSource(request.hint);
  return (
    source &&
    pickPicture(source, request).catch((error) => ({ kind: 'image', name: '', bytes: noteUnreadable(error) }))
  );
}

export async function pickVideo(wish: VideoWish): Promise<File | undefined> {
  const source = await chooseSource(wish.hint);
  return source && (source === 'camera' ? takeVideo(wish) : chooseFile('video/*'));
}

export async function chooseSource(title: string): Promise<'gallery' | 'camera' | undefined> {
  const row = await showContactChoiceSheet(
    [
      { label: translate('MEDIA.GALLERY'), icon: 'image', data: 'gallery' as const },
      { label: translate('MEDIA.CAMERA'), icon: 'camera', data: 'camera' as const },
    ],
    title,
  );
  return row?.data;
}

function read(file: File): Promise<Uint8Array<ArrayBuffer> | undefined> {
  return file.arrayBuffer().then((content) => new Uint8Array(content), noteUnreadable);
}

/** Its tile stays, and says so. */
function noteUnreadable(error: unknown): undefined {
  debugLog('A picked file can not be read', error);
}
