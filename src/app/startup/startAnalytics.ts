/*
 * Connects the app with its analytics: events are sent whenever the app leaves the foreground, and
 * uncaught errors are reported as crashes. The app id has to be read from the service file and set
 * first, so errors are listened for only after that has worked.
 */
import { EventTracker } from '../../backend/EventTracker';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Analytics } from '../../platform/Analytics';
import { AppInfoService } from '../../platform/AppInfoService';
import { onForegroundChange } from '../../platform/foreground';
import { readAnalyticsOptions } from './readAnalyticsOptions';

/** Content blockers stop this for ordinary customers: the app goes on without it. */
export async function startAnalytics(container: Container): Promise<void> {
  // Registered outside the try, so it holds even when the options can't be read.
  onForegroundChange((isActive) => isActive || container.get(EventTracker).sendNow());
  try {
    const { packageName } = await container.get(AppInfoService).loadAppInfo();
    const { appId } = await readAnalyticsOptions(packageName);
    const analytics = container.get(Analytics);
    analytics.app = appId;
    reportCrashes(analytics);
  } catch (error) {
    debugLog('There are no analytics', error);
  }
}

function reportCrashes(analytics: Analytics): void {
  const report = (error: unknown) =>
    analytics.logEvent('app_exception', { fatal: true, error: String(error) });
  addEventListener('error', ({ error }) => report(error));
  addEventListener('unhandledrejection', ({ reason }) => report(reason));
}
