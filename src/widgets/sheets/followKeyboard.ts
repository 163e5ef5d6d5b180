let isFollowing = false;

/**
 * Tells the style sheets how much of the app the on-screen keyboard covers, as `--keyboard-height`. It is nothing
 * where the browser makes the whole app smaller instead.
 */
export function followKeyboard(): void {
  const visible = window.visualViewport;
  if (isFollowing || !visible) return;
  isFollowing = true;
  visible.addEventListener('resize', () => {
    const isZoomed = visible.scale > 1.01;
    const covered = isZoomed ? 0 : Math.max(0, window.innerHeight - visible.height - visible.offsetTop);
    document.documentElement.style.setProperty('--keyboard-height', `${Math.round(covered)}px`);
    showWhole(document.activeElement);
  });
  // What an answer brings up, such as a fee, comes beneath its field: a `scroll-margin-bottom` keeps room for it.
  document.addEventListener('input', ({ target }) => {
    requestAnimationFrame(() => target === document.activeElement && showWhole(target as Element));
  });
}

/** Brings a control into sight together with its label and what is wrong with its answer. */
export function showWhole(control: Element | null): void {
  (control?.closest('[data-field]') ?? control)?.scrollIntoView({ block: 'nearest' });
}
