import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Analytics } from '../../platform/Analytics';
import { AppInfoService } from '../../platform/AppInfoService';
import { readAnalyticsOptions } from './readAnalyticsOptions';

/** Content blockers stop this for ordinary customers: the app goes on without it. */
export async function startAnalytics(container: Container): Promise<void> {
  try {
    const { packageName } = await container.get(AppInfoService).loadAppInfo();
    const { projectId } = await readAnalyticsOptions(packageName);
    reportCrashes(container.get(Analytics));
    debugLog(`Analytics go to ${projectId}`);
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
