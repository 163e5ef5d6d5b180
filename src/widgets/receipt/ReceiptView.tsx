import type { ComponentChildren } from 'preact';
import { AppImage } from '../images/AppImage';
import { CodeToCopy } from './CodeToCopy';
import { RecapRow } from './RecapRow';
import type { Receipt, ReceiptRow } from './Receipt';
import styles from './ReceiptView.module.css';

interface ReceiptViewProps {
  receipt: Receipt;
  showIllustration: boolean;
  /** Further sums, for the customer's eyes only. */
  children?: ComponentChildren;
}

/** Small phones need the room for words. */
const PICTURE_HEIGHT = 'clamp(56px, 40vh - 170px, 112px)';

export function ReceiptView({ receipt, showIllustration, children }: ReceiptViewProps) {
  return (
    <article class={styles.receipt}>
      {showIllustration && (
        <AppImage
          source="assets/v1/svg/illustration-success-emotion.svg"
          width={112}
          height={PICTURE_HEIGHT}
        />
      )}
      <h2 class={styles.title}>{receipt.title}</h2>
      {receipt.code && <CodeToCopy {...receipt.code} />}
      <dl class={styles.sums}>
        {receipt.sums.map(drawRow)}
        {children}
      </dl>
      <dl class={styles.facts}>{receipt.facts.map(drawRow)}</dl>
      {receipt.footer && <p class={styles.footer}>{receipt.footer}</p>}
    </article>
  );
}

function drawRow(row: ReceiptRow) {
  return (
    <RecapRow key={row.label} label={row.label} isMain={row.isMain}>
      {row.value}
    </RecapRow>
  );
}
