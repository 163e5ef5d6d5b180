const RATE = 11_025;
const BEAT_S = 0.28;
/** In half-tones above the lowest key; a dot is a rest. */
const TUNE = '0 7 12 7 16 12 7 . 5 9 12 9 17 12 9 . 7 11 14 11 19 14 11 . 12 16 12 7 0 . . .';
const LOWEST_HZ = 262;

/** A small tune on a thumb piano, as a WAV file: enough to hear whether sounds play. */
export function kalimba(): Uint8Array<ArrayBuffer> {
  const keys = TUNE.split(' ').flatMap((key, beat) =>
    key === '.' ? [] : [{ from: beat * BEAT_S, hertz: LOWEST_HZ * 2 ** (Number(key) / 12) }],
  );
  const length = Math.round(TUNE.split(' ').length * BEAT_S * RATE);
  const loudness = Uint8Array.from({ length }, (_, index) => {
    const now = index / RATE;
    const sum = keys.reduce((all, { from, hertz }) => all + pluck(now - from, hertz), 0);
    return 128 + Math.max(-127, Math.min(127, 55 * sum));
  });
  return Uint8Array.from([...header(length), ...loudness]);
}

/** A tongue of metal: it fades, and its overtone fades sooner. */
function pluck(seconds: number, hertz: number): number {
  if (seconds < 0 || seconds > 2) return 0;
  const turn = 2 * Math.PI * hertz * seconds;
  return Math.exp(-3 * seconds) * Math.sin(turn) + 0.4 * Math.exp(-14 * seconds) * Math.sin(5.4 * turn);
}

/** One channel, eight bits. */
function header(length: number): Uint8Array {
  const bytes = new DataView(new ArrayBuffer(44));
  const words: [number, string][] = [
    [0, 'RIFF'],
    [8, 'WAVEfmt '],
    [36, 'data'],
  ];
  for (const [at, word] of words) {
    for (const [index, letter] of [...word].entries()) bytes.setUint8(at + index, letter.charCodeAt(0));
  }
  const long = (at: number, value: number) => bytes.setUint32(at, value, true);
  const short = (at: number, value: number) => bytes.setUint16(at, value, true);
  long(4, 36 + length);
  long(16, 16);
  short(20, 1);
  short(22, 1);
  long(24, RATE);
  long(28, RATE);
  short(32, 1);
  short(34, 8);
  long(40, length);
  return new Uint8Array(bytes.buffer);
}
