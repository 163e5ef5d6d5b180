import { signal } from '@preact/signals';
import { debugLog } from '../../core/debugLog';

/** A sound to listen to. Times are in seconds. */
export class Recording {
  /** Nothing until it is known, null when the sound can't be played. */
  readonly duration = signal<number | null | undefined>(undefined);
  readonly position = signal(0);
  readonly isPlaying = signal(false);
  readonly #audio: HTMLAudioElement;

  constructor(source: string) {
    // "asset://sounds/beep.mp3" is a file of the app's own.
    const audio = new Audio(source.replace(/^asset:\/\//, '/'));
    this.#audio = audio;
    audio.preload = 'metadata';
    audio.ondurationchange = () => this.#measure();
    audio.ontimeupdate = () => {
      this.position.value = audio.currentTime;
    };
    audio.onplay = audio.onpause = () => {
      this.isPlaying.value = !audio.paused;
    };
    audio.onerror = () => {
      debugLog('A recording can’t be played', audio.error);
      this.duration.value = null;
    };
  }

  toggle(): void {
    if (this.#audio.paused) this.play();
    else this.pause();
  }

  /** A pause that comes before the first sound calls it off: the next tap plays it. */
  play(): void {
    this.#audio.play().catch((error) => debugLog('A recording does not start', error));
  }

  pause(): void {
    this.#audio.pause();
  }

  dispose(): void {
    this.#audio.pause();
    this.#audio.onerror = null;
    this.#audio.removeAttribute('src');
  }

  #measure(): void {
    const { duration } = this.#audio;
    if (duration === Number.POSITIVE_INFINITY) {
      // What was recorded in a browser learns its length only when it is asked for its end.
      this.#audio.currentTime = Number.MAX_SAFE_INTEGER;
    } else if (duration > 0) {
      if (this.duration.peek() === undefined) this.#audio.currentTime = 0;
      this.duration.value = duration;
    }
  }
}
