/*
 * Hands events and screen views to the container's EventTracker through one shared guard that
 * turns a throw into a debug log line.
 */
import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { type EventParams, EventTracker, PushEnvironment } from './EventTracker';

export { PushEnvironment };

/** Never fails its caller. */
export function trackEvent(name: string, params: EventParams = {}, target = PushEnvironment.ALL): void {
  track((tracker) => tracker.trackEvent(name, params, target));
}

export function trackScreen(screenName: string, screenClass: string): void {
  track((tracker) => tracker.trackScreen(screenName, screenClass));
}

function track(tell: (tracker: EventTracker) => void): void {
  try {
    // The lookup stands inside the try too, so a tracker that can't be had is logged like a failed
    // call.
    tell(container.get(EventTracker));
  } catch (error) {
    debugLog('An event was not tracked', error);
  }
}
