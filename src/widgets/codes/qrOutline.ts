import encodeQr from 'qr';

/** The dark squares of a text's QR code as the path of an SVG, in a square that is `width` of them wide. */
export function qrOutline(text: string): { path: string; width: number } {
  const rows = encodeQr(text, 'raw', { border: 1, ecc: 'low' });
  const squares = rows.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')));
  return { path: squares.join(''), width: rows.length };
}
