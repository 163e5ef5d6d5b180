/** "environment" looks away from the customer, "user" at the customer's face. */
export type CameraSide = 'environment' | 'user';

/** Shows in a `<video>` what a camera sees. Returns what switches the camera off. */
export async function openCamera(
  video: HTMLVideoElement,
  side: CameraSide,
  withSound = false,
): Promise<() => void> {
  const picture = { facingMode: side, width: { ideal: 1920 }, height: { ideal: 1080 } };
  const open = (audio: boolean) => navigator.mediaDevices.getUserMedia({ video: picture, audio });
  // Who keeps the microphone to themselves films without sound.
  const stream = await (withSound ? open(true).catch(() => open(false)) : open(false));
  const close = () => {
    for (const track of stream.getTracks()) track.stop();
  };
  try {
    video.srcObject = stream;
    await video.play();
  } catch (error) {
    close();
    throw error;
  }
  return close;
}

/** The picture that a camera shows at this moment, as fine as it comes. */
export async function photograph(video: HTMLVideoElement): Promise<File> {
  const canvas = document.createElement('canvas');
  canvas.width = video.videoWidth;
  canvas.height = video.videoHeight;
  canvas.getContext('2d')?.drawImage(video, 0, 0);
  const photo = await writeJpeg(canvas, 0.92);
  return new File([photo], `photo-${Date.now()}.jpg`, { type: photo.type });
}

export function writeJpeg(canvas: HTMLCanvasElement, quality: number): Promise<Blob> {
  return new Promise((resolve, reject) => {
    const take = (blob: Blob | null) => (blob ? resolve(blob) : reject(new Error('No picture was written')));
    canvas.toBlob(take, 'image/jpeg', quality);
  });
}
