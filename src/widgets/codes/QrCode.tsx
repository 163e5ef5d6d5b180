import { useMemo } from 'preact/hooks';
import encodeQr from 'qr';
import styles from './QrCode.module.css';

interface QrCodeProps {
  text: string;
  size: number;
  /** What it is, for those who can't see it; without one it is decoration. */
  label?: string;
}

/** Draws a text as a QR code. */
export function QrCode({ text, size, label }: QrCodeProps) {
  const { path, width } = useMemo(() => outlineOf(text), [text]);
  return (
    <svg
      class={styles.code}
      width={size}
      height={size}
      viewBox={`0 0 ${width} ${width}`}
      shape-rendering="crispEdges"
      role={label ? 'img' : undefined}
      aria-label={label}
      aria-hidden={!label}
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
