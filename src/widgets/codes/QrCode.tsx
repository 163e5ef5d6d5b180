import { useMemo } from 'preact/hooks';
import encodeQr from 'qr';

/** Draws a text as a QR code, in the colour of the text around it. */
export function QrCode({ text, size }: { text: string; size: number }) {
  const { path, width } = useMemo(() => outlineOf(text), [text]);
  return (
    <svg
      width={size}
      height={size}
      viewBox={`0 0 ${width} ${width}`}
      shape-rendering="crispEdges"
      aria-hidden="true"
    >
      <path fill="currentColor" d={path} />
    </svg>
  );
}

function outlineOf(text: string): { path: string; width: number } {
  const rows = encodeQr(text, 'raw', { border: 1, ecc: 'low' });
  const squares = rows.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')));
  return { path: squares.join(''), width: rows.length };
}
