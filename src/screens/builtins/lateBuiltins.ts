import type { LateFamily } from './onDemand';

/** Functions that need more of the app than most pages do, with what brings them. */
export const lateBuiltins: readonly LateFamily[] = [
  [['modal'], async () => (await import('./modalBuiltins')).modalBuiltins],
  [
    ['getPin', 'getPinWithEm', 'getClientInfos', 'getFees'],
    async () => (await import('./pinBuiltins')).pinBuiltins,
  ],
  [
    ['scanQr', 'showWuruError', 'showWuruResume', 'viewFile', 'videoPlayer'],
    async () => (await import('./resultBuiltins')).resultBuiltins,
  ],
];
