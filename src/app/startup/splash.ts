import { debugLog } from '../../core/debugLog';

/** `welcome.js` looks for it, too. */
const STARTED = 'started';
const USUAL_ANSWER_MS = 1000;
/** Slow phones have answered by then. */
const LONGEST_ANSWER_MS = 30_000;
const BALLS = ['rise', 'beat', 'rotate', 'orbit'];

/** Each start waits a little differently. */
export function varySplash(): void {
  const kind = BALLS[Math.floor(Math.random() * BALLS.length)];
  document.getElementById('balls')?.setAttribute('data-kind', kind ?? '');
}

/**
 * The splash offers another try after a while; when the start has failed, it does so at once. `fault` names what only
 * the operator can mend, so that nobody looks for a better network.
 */
export function offerRestart(fault = ''): void {
  document.getElementById('welcome')?.remove();
  document.getElementById('slow')?.setAttribute('data-now', '');
  if (!fault) return;
  document.getElementById('weak')?.remove();
  const unfit = document.getElementById('unfit');
  unfit?.removeAttribute('hidden');
  unfit?.append(fault);
}

/**
 * What takes long is the phone while its storage hasn't answered, and the network after that. Where the app has never
 * started yet, the browser may not be fit for it.
 */
export function blamePhoneUntil(answer: Promise<unknown>): void {
  const slow = document.getElementById('slow');
  const blame = (whom: string) => slow?.setAttribute('data-blame', whom);
  const timers = [setTimeout(blame, USUAL_ANSWER_MS, 'phone')];
  if (isFirstStart()) timers.push(setTimeout(blame, LONGEST_ANSWER_MS, 'browser'));
  const blameNetwork = () => {
    for (const timer of timers) clearTimeout(timer);
    slow?.removeAttribute('data-blame');
  };
  answer.then(blameNetwork, blameNetwork);
}

/** Puts the app in the splash's place. */
export function replaceSplash(draw: (place: HTMLElement) => void): void {
  const place = document.getElementById('app') as HTMLElement;
  const wasWelcomed = document.getElementById('welcome') !== null;
  place.replaceChildren();
  draw(place);
  requestAnimationFrame(() => {
    // Nothing may move where the same page stands already.
    if (wasWelcomed) for (const motion of document.getAnimations()) motion.finish();
    place.querySelectorAll('button')[Number(place.dataset.tapped)]?.click();
  });
  noteStart();
}

function isFirstStart(): boolean {
  try {
    return localStorage.getItem(STARTED) === null;
  } catch {
    return false;
  }
}

function noteStart(): void {
  try {
    localStorage.setItem(STARTED, '');
  } catch (error) {
    debugLog('Each start on this phone is the first', error);
  }
}
