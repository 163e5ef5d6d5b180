/** What browsers call it differs, and some have none. */
interface Recognition {
  lang: string;
  interimResults: boolean;
  onstart: () => void;
  onresult: (event: SpeechRecognitionEvent) => void;
  onerror: (event: SpeechRecognitionErrorEvent) => void;
  onend: () => void;
  start(): void;
  stop(): void;
  abort(): void;
}

interface Listener {
  /** The microphone is on. */
  onStart: () => void;
  /** As they are understood. */
  onWords: (words: string) => void;
  /** All that was said; "" when nothing was understood. */
  onEnd: (words: string, isRefused: boolean) => void;
}

export interface Listening {
  /** The customer has said everything: `onEnd` gets what was understood. */
  finish(): void;
  /** Nobody wants to know any more. */
  cancel(): void;
}

const scope = globalThis as unknown as Record<string, (new () => Recognition) | undefined>;

/** Hears one sentence. Nothing comes back from a browser that can't. */
export function listenToSpeech(language: string, listener: Listener): Listening | undefined {
  const Recogniser = scope.SpeechRecognition ?? scope.webkitSpeechRecognition;
  if (!Recogniser) return undefined;
  const recognition = new Recogniser();
  let words = '';
  let isRefused = false;
  recognition.lang = language;
  recognition.interimResults = true;
  recognition.onstart = listener.onStart;
  recognition.onresult = ({ results }) => {
    const heard = [...results].map(([best]) => best?.transcript ?? '').join('');
    if ([...results].every(({ isFinal }) => isFinal)) words = heard;
    listener.onWords(heard);
  };
  recognition.onerror = ({ error }) => {
    isRefused = error === 'not-allowed' || error === 'service-not-allowed';
  };
  recognition.onend = () => listener.onEnd(words.trim(), isRefused);
  recognition.start();
  return {
    finish: () => recognition.stop(),
    cancel: () => {
      recognition.onend = () => {};
      recognition.abort();
    },
  };
}
