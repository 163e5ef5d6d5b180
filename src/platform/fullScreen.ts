/** Lets a film fill the phone, held sideways. Where a browser refuses either, it stays as large as it is. */
export async function enterFullScreen(box: HTMLElement): Promise<void> {
  try {
    // iPhones only take the film itself, into a player of their own.
    const film = box.querySelector<HTMLVideoElement & { webkitEnterFullscreen?(): void }>('video');
    if (!document.fullscreenEnabled) return film?.webkitEnterFullscreen?.();
    await box.requestFullscreen({ navigationUI: 'hide' });
    await screen.orientation.lock('landscape');
  } catch {
    // Many a screen can't be turned, and a page that no tap has opened may not fill it.
  }
}

export function isFullScreen(): boolean {
  return Boolean(document.fullscreenElement);
}

export async function leaveFullScreen(): Promise<void> {
  if (isFullScreen()) await document.exitFullscreen();
}
