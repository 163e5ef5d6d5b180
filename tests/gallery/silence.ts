const BYTES_A_SECOND = 8000;

/** The address of a sound without a sound, as long as wanted. */
export function silence(seconds: number): string {
  const length = seconds * BYTES_A_SECOND;
  const header = new DataView(new ArrayBuffer(44));
  const write = (place: number, text: string) => {
    for (const [index, letter] of [...text].entries()) header.setUint8(place + index, letter.charCodeAt(0));
  };
  write(0, 'RIFF');
  header.setUint32(4, 36 + length, true);
  write(8, 'WAVEfmt ');
  header.setUint32(16, 16, true);
  header.setUint16(20, 1, true);
  header.setUint16(22, 1, true);
  header.setUint32(24, BYTES_A_SECOND, true);
  header.setUint32(28, BYTES_A_SECOND, true);
  header.setUint16(32, 1, true);
  header.setUint16(34, 8, true);
  write(36, 'data');
  header.setUint32(40, length, true);
  return URL.createObjectURL(new Blob([header, new Uint8Array(length).fill(128)], { type: 'audio/wav' }));
}
