import type { CSSProperties } from 'preact';
import { useMemo } from 'preact/hooks';
import styles from './QrCode.module.css';
import { qrOutline } from './qrOutline';

interface QrCodeProps {
  text: string;
  size: number;
  /** What it is, for those who can't see it; without one it is decoration. */
  label?: string;
  /** For pages that the operator draws. */
  style?: CSSProperties;
}

/** Draws a text as a QR code. */
export function QrCode({ text, size, label, style }: QrCodeProps) {
  const { path, width } = useMemo(() => qrOutline(text), [text]);
  return (
    <svg
      class={styles.code}
      style={style}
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
