import { signal } from '@preact/signals';
import { debugLog } from '../../core/debugLog';
import { isStream, playStream, type StreamLoader } from './playStream';
import { watchPicture } from './watchPicture';

/** What a player is doing. Times are in seconds. */
export interface VideoState {
  /** There is a picture. */
  isReady: boolean;
  /** There will be one without anybody's doing. Many phones fetch nothing before the customer taps. */
  isLoading: boolean;
  isPlaying: boolean;
  isWaiting: boolean;
  hasEnded: boolean;
  /** There is no picture, or it has stood still for long. */
  hasFailed: boolean;
  isLooping: boolean;
  /** 0 as long as it is unknown, and for a live stream. */
  duration: number;
  position: number;
  /** Width by height. */
  aspectRatio: number;
  /** From 0 to 1. */
  volume: number;
  speed: number;
}

export interface VideoSource {
  /** A web address, or a file of the app's own such as "assets/videos/intro.mp4". */
  url: string;
  headers?: Readonly<Record<string, string>>;
  /** It goes on for ever: there is nowhere to go to, and no time to tell. */
  isLive?: boolean;
}

const EVENTS = [
  'loadedmetadata',
  'loadeddata',
  'suspend',
  'durationchange',
  'timeupdate',
  'seeked',
  'play',
  'playing',
  'pause',
  'waiting',
  'ended',
  'error',
  'ratechange',
  'volumechange',
];

/** Plays one film in a `<video>` of its own. */
export class VideoPlayer {
  readonly element = document.createElement('video');
  readonly state;
  readonly #isOver = new AbortController();
  readonly #stopWatching: () => void;
  #isStuck = false;
  #isBroken = false;
  #objectUrl = '';
  #loader: StreamLoader | undefined;
  #isResting = false;
  #wasPlaying = false;

  constructor({ url: source, headers = {}, isLive = false }: VideoSource) {
    // The app's files lie at its root, wherever the page lies.
    const url = /^(\w+:|\/)/.test(source) ? source : `/${source}`;
    const { element } = this;
    element.playsInline = true;
    element.preload = 'metadata';
    this.state = signal(this.#read());
    for (const event of EVENTS) element.addEventListener(event, this.#update);
    this.#stopWatching = watchPicture(element, (isStuck) => {
      this.#isStuck = isStuck;
      this.#update();
    });
    if (isStream(url, isLive)) {
      void this.#stream(url, headers);
      return;
    }
    if (!isLive) element.addEventListener('durationchange', this.#measure);
    if (Object.keys(headers).length) void this.#fetch(url, headers);
    else element.src = url;
  }

  /** A browser may refuse a film that no tap has started: it then waits for the customer's. */
  async play(): Promise<void> {
    try {
      await this.element.play();
    } catch (error) {
      debugLog('A film does not start', error);
    }
  }

  pause(): void {
    this.element.pause();
  }

  /** Nobody sees it for now: it makes no sound and costs no data. */
  rest(): void {
    this.#isResting = true;
    this.#wasPlaying = !this.element.paused;
    this.pause();
    this.#loader?.stopLoad();
  }

  wake(): void {
    this.#isResting = false;
    this.#loader?.startLoad();
    if (this.#wasPlaying) void this.play();
  }

  toggle(): void {
    if (this.element.paused) void this.play();
    else this.pause();
  }

  seekTo(seconds: number): void {
    this.element.currentTime = seconds;
  }

  setLooping(isLooping: boolean): void {
    this.element.loop = isLooping;
    this.#update();
  }

  dispose(): void {
    const { element } = this;
    this.#isOver.abort();
    this.#stopWatching();
    for (const event of EVENTS) element.removeEventListener(event, this.#update);
    element.pause();
    element.removeAttribute('src');
    element.load();
    URL.revokeObjectURL(this.#objectUrl);
  }

  async #stream(url: string, headers: Readonly<Record<string, string>>): Promise<void> {
    const { signal } = this.#isOver;
    try {
      this.#loader = await playStream(this.element, url, { headers, signal, onBroken: () => this.#break() });
      // The code that plays it may have taken a while to come.
      if (this.#isResting) this.#loader?.stopLoad();
    } catch (error) {
      debugLog('The code that plays streams can not be had', error);
      this.#break();
    }
  }

  /** A `<video>` sends no headers: what needs them is fetched whole. */
  async #fetch(url: string, headers: Readonly<Record<string, string>>): Promise<void> {
    try {
      const answer = await fetch(url, { headers, signal: this.#isOver.signal });
      if (!answer.ok) throw new Error(`Status ${answer.status}`);
      this.#objectUrl = URL.createObjectURL(await answer.blob());
      this.element.src = this.#objectUrl;
    } catch (error) {
      if (this.#isOver.signal.aborted) return;
      debugLog('A film can not be fetched', error);
      this.#break();
    }
  }

  #break(): void {
    this.#isBroken = true;
    this.#update();
  }

  /** What was recorded in a browser learns its length only when it is asked for its end. */
  readonly #measure = () => {
    const { element } = this;
    if (element.duration !== Number.POSITIVE_INFINITY) return;
    element.currentTime = Number.MAX_SAFE_INTEGER;
    const goBack = () => {
      element.currentTime = 0;
    };
    element.addEventListener('durationchange', goBack, { once: true });
  };

  readonly #update = () => {
    const { error } = this.element;
    if (error && !this.state.peek().hasFailed) debugLog('A film can not be played', error.message);
    this.state.value = this.#read();
  };

  #read(): VideoState {
    const { element } = this;
    const { videoWidth, videoHeight, duration, readyState, paused, ended } = element;
    const isReady = readyState >= HTMLMediaElement.HAVE_CURRENT_DATA;
    return {
      isReady,
      isLoading: !isReady && (!paused || element.networkState !== HTMLMediaElement.NETWORK_IDLE),
      isPlaying: !paused && !ended,
      isWaiting: !paused && readyState < HTMLMediaElement.HAVE_FUTURE_DATA,
      hasEnded: ended,
      hasFailed: this.#isBroken || this.#isStuck || element.error !== null,
      isLooping: element.loop,
      duration: Number.isFinite(duration) ? duration : 0,
      position: element.currentTime,
      aspectRatio: videoWidth / videoHeight || 1,
      volume: element.volume,
      speed: element.playbackRate,
    };
  }
}
