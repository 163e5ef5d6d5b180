/** Switches the lamp beside a camera; nothing where there is none, or the browser keeps it to itself. */
export function lampOf(video: HTMLVideoElement): ((isOn: boolean) => Promise<void>) | undefined {
  const [camera] = (video.srcObject as MediaStream | null)?.getVideoTracks() ?? [];
  const { torch = false } = (camera?.getCapabilities?.() ?? {}) as { torch?: boolean };
  if (!camera || !torch) return undefined;
  return (isOn) => camera.applyConstraints({ advanced: [{ torch: isOn } as MediaTrackConstraintSet] });
}
