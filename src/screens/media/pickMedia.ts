import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { chooseFile } from '../../platform/chooseFile';
import { type PictureLimits, shrinkPicture } from '../../platform/shrinkPicture';
import { takePicture } from '../../widgets/camera/takePicture';
import { showContactChoiceSheet } from '../../widgets/contacts/showContactChoiceSheet';
import type { PickedMedia } from '../../widgets/fields/PickedFileTile';

interface MediaRequest extends PictureLimits {
  /** What to photograph. */
  hint: string;
}

/** A picture, a film or any other file of the customer's; nothing when the customer gives up. */
export async function pickMedia(type: string, request: MediaRequest): Promise<PickedMedia | undefined> {
  if (type === 'image') return pickImage(request);
  const file = await chooseFile(type === 'video' ? 'video/*' : '*/*');
  return file && { kind: type === 'video' ? 'video' : 'document', name: file.name, bytes: await read(file) };
}

async function pickImage({ hint, ...limits }: MediaRequest): Promise<PickedMedia | undefined> {
  const source = await chooseSource(hint);
  if (!source) return undefined;
  const photo = await (source === 'camera' ? takePicture({ hint }) : chooseFile('image/*'));
  if (!photo) return undefined;
  const bytes = await shrinkPicture(photo, limits).catch(noteUnreadable);
  return { kind: 'image', name: photo.name, bytes };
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
