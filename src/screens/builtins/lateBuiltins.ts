import { bringIfCalled, type LateFamily } from './onDemand';

const modal = async () => (await import('./modalBuiltins')).modalBuiltins;
const results = async () => (await import('./resultBuiltins')).resultBuiltins;
const pins = async () => (await import('./pinBuiltins')).pinBuiltins;

/** Functions that need more of the app than most pages do, with what brings them. */
export const lateBuiltins: readonly LateFamily[] = [
  [['modal'], modal],
  [['scanQr', 'showWuruError', 'showWuruResume', 'viewFile', 'videoPlayer'], results],
  [['getFees'], pins],
  [
    ['getPin', 'getPinWithEm', 'getClientInfos'],
    // Nobody types the PIN where the page couldn't show its receipt.
    async () => {
      await Promise.all([modal, results].map(bringIfCalled));
      return pins();
    },
  ],
];
