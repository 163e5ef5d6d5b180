import { expect, it, vi } from 'vitest';
import { pickPicture } from '../../widgets/camera/pickPicture';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { PictureList } from './PictureList';

vi.mock('../../widgets/camera/pickPicture');
vi.mock('../../widgets/toasts/showErrorToast');

it('says so when the phone has a photo in a form that can’t be read', async () => {
  vi.mocked(pickPicture).mockRejectedValue(new DOMException('', 'InvalidStateError'));
  const list = new PictureList(() => 1);
  expect(await list.add('gallery', { hint: '' })).toBeUndefined();
  expect([list.count, vi.mocked(showErrorToast).mock.calls]).toEqual([
    0,
    [['SELF_SUBSCRIPTION.PICTURE_UNREADABLE']],
  ]);
});
