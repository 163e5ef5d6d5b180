import { translate } from '../../core/translations/translate';
import { decodeText } from '../../core/values/decodeText';
import { showChoiceDialog } from './showChoiceDialog';

/** For a link whose answer took so long that the browser wants another tap. Answers whether it was opened. */
export async function askForTap(link: string, open: () => void): Promise<boolean> {
  let isOpened = false;
  const follow = () => {
    open();
    isOpened = true;
  };
  await showChoiceDialog({
    title: translate('OUTSIDE.QUESTION'),
    message: placeOf(link),
    actions: [{ label: translate('CANCEL') }, { label: translate('OUTSIDE.OPEN'), onTap: follow }],
  });
  return isOpened;
}

/** The site, number or address, without what it is told. */
function placeOf(link: string): string {
  const { host, pathname } = new URL(link);
  return host || decodeText(pathname);
}
