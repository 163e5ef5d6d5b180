import { debugLog } from '../../core/debugLog';

const SEGMENTED = /\.m3u8(\?|$)/i;
const ONE_FILE = /\.(mp4|m4v|mov|webm|ogv|3gp)(\?|$)/i;
const RETRY_MS = 3000;

/** Comes piece by piece, as live television does. Most browsers need help to put the pieces together. */
export function isStream(url: string, isLive: boolean): boolean {
  return SEGMENTED.test(url) || (isLive && !ONE_FILE.test(url));
}

/** It fetches on and on, whether anybody watches or not. */
export interface StreamLoader {
  startLoad(): void;
  stopLoad(): void;
}

interface StreamOptions {
  headers: Readonly<Record<string, string>>;
  /** Ends it. */
  signal: AbortSignal;
  /** There will be no picture, or no further one. */
  onBroken: () => void;
}

/**
 * Plays a stream. Browsers that can do so by themselves do it only where nothing else is possible, such as on older
 * iPhones: they send no headers, and don't tell when the stream breaks.
 */
export async function playStream(
  video: HTMLVideoElement,
  url: string,
  { headers, signal, onBroken }: StreamOptions,
): Promise<StreamLoader | undefined> {
  if (!('MediaSource' in globalThis || 'ManagedMediaSource' in globalThis)) {
    video.src = url;
    return undefined;
  }
  const { default: Hls } = await import('hls.js');
  if (signal.aborted) return undefined;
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
  let isWatched = true;
  const goOn = () => {
    if (!hls.media || !isWatched) return;
    if (hls.levels.length) hls.startLoad();
    else hls.loadSource(url);
  };
  hls.on(Hls.Events.ERROR, (_, { fatal, type, details, response }) => {
    if (!fatal) return;
    debugLog('A stream has stopped', details);
    // It gives up after a few seconds without a network. Only the picture knows whether that matters.
    const isOffline = type === Hls.ErrorTypes.NETWORK_ERROR && (video.currentTime > 0 || !response?.code);
    if (isOffline) setTimeout(goOn, RETRY_MS);
    else onBroken();
  });
  hls.loadSource(url);
  hls.attachMedia(video);
  return {
    startLoad() {
      isWatched = true;
      goOn();
    },
    stopLoad() {
      isWatched = false;
      hls.stopLoad();
    },
  };
}
