import type { RecordedRequest } from './NetworkInspectorStore';

interface CallStatistics {
  /** The calls that have ended. */
  total: number;
  pending: number;
  success: number;
  failed: number;
  /** In milliseconds. */
  avgResponseTime: number;
  maxTime: string;
}

export function callStatistics(records: readonly RecordedRequest[]): CallStatistics {
  const ended = records.filter(({ endedAt }) => endedAt);
  const durations = ended.map(durationOf);
  const success = ended.filter(({ state }) => state === 'SUCCESS').length;
  const sum = durations.reduce((all, duration) => all + duration, 0);
  return {
    total: ended.length,
    pending: records.length - ended.length,
    success,
    failed: ended.length - success,
    avgResponseTime: ended.length && Math.round(sum / ended.length),
    maxTime: timeText(Math.max(0, ...durations)),
  };
}

/** In milliseconds; 0 while the answer is awaited. */
export function durationOf({ startedAt, endedAt = startedAt }: RecordedRequest): number {
  return endedAt.getTime() - startedAt.getTime();
}

export function timeText(milliseconds: number): string {
  return milliseconds <= 1000 ? `${milliseconds}ms` : `${Math.floor(milliseconds / 1000)}s`;
}
