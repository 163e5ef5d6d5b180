/** A customer's invitation to somebody else. */
export interface Sponsorship {
  id: number;
  parent: string;
  child: string;
  type: 'SPONSORING' | 'REACTIVATION';
  state: 'OPENED' | 'ACCEPTED' | 'REJECTED';
  createdAt: Date;
}

/** What an invitation that is accepted earns, in pula. */
export const REWARD = 20;
export const LEAST_CONVERSION = 50;

const DAY = 24 * 60 * 60 * 1000;

/** Naledi has been inviting friends for weeks: [days ago, number, type, state]. */
export function pastSponsorships(now: number): Sponsorship[] {
  const rows = [
    [2, '74118820', 'SPONSORING', 'OPENED'],
    [5, '76540017', 'SPONSORING', 'OPENED'],
    [6, '75302244', 'REACTIVATION', 'OPENED'],
    [11, '72905561', 'SPONSORING', 'ACCEPTED'],
    [19, '77416038', 'SPONSORING', 'ACCEPTED'],
    [24, '73220915', 'REACTIVATION', 'ACCEPTED'],
    [33, '71648802', 'SPONSORING', 'REJECTED'],
  ] as const;
  return rows.map(([daysAgo, child, type, state], index) => ({
    id: index + 1,
    parent: '71000001',
    child,
    type,
    state,
    createdAt: new Date(now - daysAgo * DAY),
  }));
}
