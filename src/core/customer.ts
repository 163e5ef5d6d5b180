import { Kept } from './Kept';
import { textOf } from './values/fieldReaders';

export const ownNumber = new Kept('msisdn', (stored) => String(stored ?? ''), { isOpen: true });

export const isSignedIn = new Kept('logged', (stored) => stored === true, { life: 'session', isOpen: true });

/** How the operator files the customer, such as "OTT" for those of other networks. */
export const customerClass = new Kept('class', textOf, { life: 'session', isOpen: true });

/** Opens the operator's back end for this session, and is renewed with any answer. */
export const accessToken = new Kept('accessToken', textOf, { life: 'session' });
/** The same for those who publish pages, and what renews it. */
export const platformToken = new Kept('__wuru_access_token__', textOf, { life: 'session' });
export const renewalToken = new Kept('__wuru_access_refresh_token__', textOf, { life: 'session' });

/** The fingerprint stands in for the PIN. */
export const isBiometryOn = new Kept('biometryEnabled', (stored) => stored === true, { isOpen: true });

/** Messages may come among the phone's own notifications. Browsers ask that once for all who use the phone. */
export const wantsAlerts = new Kept('wantsAlerts', (stored) => stored === true, { life: 'session' });

/** False once the welcome has been seen. Published pages may ask for it, and for the first language. */
export const isFirstVisit = new Kept('isFirst', (stored) => stored !== false, {
  life: 'reader',
  isOpen: true,
});
export const firstLanguage = new Kept('lang', textOf, { life: 'reader', isOpen: true });
