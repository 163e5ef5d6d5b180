export interface VideoRecording {
  /** Comes once the recording has ended, be it that the phone took the camera away. */
  film: Promise<File>;
  stop: () => void;
}

const FORMATS = { 'video/mp4': 'mp4', 'video/webm': 'webm' };

/** Enough for a moving picture of a phone, and a third of what its own camera app writes. */
const BITS_PER_SECOND = 2_500_000;

/** Records what a camera shows in a `<video>`. */
export function recordVideo(video: HTMLVideoElement): VideoRecording {
  const [type, ending] =
    Object.entries(FORMATS).find(([format]) => MediaRecorder.isTypeSupported(format)) ?? [];
  const recorder = new MediaRecorder(video.srcObject as MediaStream, {
    mimeType: type,
    videoBitsPerSecond: BITS_PER_SECOND,
  });
  const parts: Blob[] = [];
  const film = new Promise<File>((resolve) => {
    recorder.ondataavailable = ({ data }) => parts.push(data);
    recorder.onstop = () => resolve(new File(parts, `film-${Date.now()}.${ending}`, { type }));
  });
  recorder.start();
  return { film, stop: () => recorder.stop() };
}
