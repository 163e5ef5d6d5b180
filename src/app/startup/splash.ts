const BALLS = ['rise', 'beat', 'rotate', 'orbit'];

/** Each start waits a little differently. */
export function varySplash(): void {
  const kind = BALLS[Math.floor(Math.random() * BALLS.length)];
  document.getElementById('balls')?.setAttribute('data-kind', kind ?? '');
}

/** The splash offers another try after a while; when the start has failed, it does so at once. */
export function offerRestart(): void {
  document.getElementById('slow')?.setAttribute('data-now', '');
}
