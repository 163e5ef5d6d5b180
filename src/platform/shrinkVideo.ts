import {
  ALL_FORMATS,
  BlobSource,
  BufferTarget,
  Conversion,
  Input,
  Mp4OutputFormat,
  Output,
  QUALITY_LOW,
} from 'mediabunny';

export interface VideoLimits {
  /** Of the shorter side, in pixels; a smaller film keeps its size. */
  lines: number;
  /** Pictures in a second. */
  frameRate?: number;
  /** From 0 to 1. */
  onProgress?: (share: number) => void;
  /** Ends it when nobody waits for the film any more. */
  signal?: AbortSignal;
}

/**
 * Makes a film small enough for a weak network, on the phone itself. Import this file only when there is a film: it
 * brings a whole library. What is no film fails; one that this phone can't write anew, or not smaller, stays as it is.
 */
export async function shrinkVideo(film: File, limits: VideoLimits): Promise<File> {
  const { lines, frameRate, onProgress, signal } = limits;
  const input = new Input({ source: new BlobSource(film), formats: ALL_FORMATS });
  const target = new BufferTarget();
  const conversion = await Conversion.init({
    input,
    output: new Output({ format: new Mp4OutputFormat(), target }),
    tracks: 'primary',
    video: async (track) => {
      const [width, height] = [await track.getDisplayWidth(), await track.getDisplayHeight()];
      const side = width < height ? 'width' : 'height';
      return {
        [side]: Math.min(lines, width, height),
        frameRate,
        quality: QUALITY_LOW,
        forceTranscode: true,
      };
    },
    showWarnings: false,
  });
  const hasPicture = conversion.utilizedTracks.some((track) => track.isVideoTrack());
  if (!conversion.isValid || !hasPicture) return film;
  conversion.onProgress = onProgress;
  signal?.addEventListener('abort', () => conversion.cancel());
  await conversion.execute();
  const { buffer } = target;
  if (!buffer || buffer.byteLength >= film.size) return film;
  return new File([buffer], `${film.name.replace(/\.\w+$/, '')}.mp4`, { type: 'video/mp4' });
}
