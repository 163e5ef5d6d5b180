/** Lets something fill the phone, held sideways. Where a browser refuses either, it stays as large as it is. */
export async function enterFullScreen(element: HTMLElement): Promise<void> {
  try {
    await element.requestFullscreen({ navigationUI: 'hide' });
    await screen.orientation.lock('landscape');
  } catch {
    // Many a screen can't be turned, and a page that no tap has opened may not fill it.
  }
}

export async function leaveFullScreen(): Promise<void> {
  if (document.fullscreenElement) await document.exitFullscreen();
}
