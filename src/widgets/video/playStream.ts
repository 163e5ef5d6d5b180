import { debugLog } from '../../core/debugLog';

const SEGMENTED = /\.m3u8(\?|$)/i;
const ONE_FILE = /\.(mp4|m4v|mov|webm|ogv|3gp)(\?|$)/i;
const RETRY_MS = 3000;

/** Comes piece by piece, as live television does. Most browsers need help to put the pieces together. */
export function isStream(url: string, isLive: boolean): boolean {
  return SEGMENTED.test(url) || (isLive && !ONE_FILE.test(url));
}

interface StreamOptions {
  headers: Readonly<Record<string, string>>;
  /** Ends it. */
  signal: AbortSignal;
  /** There will be no picture, or no further one. */
  onBroken: () => void;
}

/**
 * Plays a stream. Browsers that say they can do so by themselves are not asked: they send no headers, and don't tell
 * when the stream breaks.
 */
export async function playStream(
  video: HTMLVideoElement,
  url: string,
  { headers, signal, onBroken }: StreamOptions,
): Promise<void> {
  const { default: Hls } = await import('hls.js');
  if (signal.aborted) return;
  const hls = new Hls({
    // A small picture needs no large film, and whoever comes back from a pause wants to see what goes on now.
    capLevelToPlayerSize: true,
    liveSyncDurationCount: 3,
    liveMaxLatencyDurationCount: 10,
    backBufferLength: 30,
    xhrSetup: (request) => {
      for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    },
  });
  signal.addEventListener('abort', () => hls.destroy());
  hls.on(Hls.Events.ERROR, (_, { fatal, type, details }) => {
    if (!fatal) return;
    debugLog('A stream has stopped', details);
    // It gives up after a few seconds without a network. Only the picture knows whether that matters.
    if (type === Hls.ErrorTypes.NETWORK_ERROR && video.currentTime) {
      setTimeout(() => hls.media && hls.startLoad(), RETRY_MS);
    } else onBroken();
  });
  hls.loadSource(url);
  hls.attachMedia(video);
}
