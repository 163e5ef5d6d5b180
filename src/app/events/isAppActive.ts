import { Live } from '../../core/Live';
import { isTrue } from '../../core/values/fieldReaders';

/** The customer looks at the app. */
export const isAppActive = new Live('appActive', isTrue);
