import { Kept } from '../core/Kept';
import { readLanding } from './PushNotification';

/** The operator's message that waits until the customer is at home: it must not open over anything else. */
export const heldMessage = new Kept('heldMessage', readLanding);
