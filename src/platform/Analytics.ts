import { EventLog } from './EventLog';

/** Stands in for the analytics service: it remembers what that service would be told. */
export class Analytics {
  readonly log = new EventLog();
  userId: string | null = null;

  logEvent(name: string, params: Readonly<Record<string, unknown>>): void {
    this.log.add(name, params);
  }

  logScreen(screenName: string, screenClass: string): void {
    this.log.add('screen_view', { screenName, screenClass });
  }
}
