import { signal } from '@preact/signals';
import { render } from 'preact';
import { AppIcon } from '../icons/AppIcon';
import styles from './showToast.module.css';

interface ToastOptions {
  /** With a label the toast can be closed before its time. */
  closeLabel?: string;
  background?: string;
  textColor?: string;
  /** Stays half as long. */
  isShort?: boolean;
  place?: 'top' | 'center' | 'bottom';
  /** What a tap on the message does. */
  onTap?: () => unknown;
}

interface Toast extends ToastOptions {
  message: string;
  shownAt: number;
}

const SHORTEST_MS = 4000;
/** What a slow reader needs. */
const MS_PER_LETTER = 100;
const JUST_SHOWN_MS = 1000;

const toasts = signal<readonly Toast[]>([]);
let isRegionDrawn = false;

/** A short message, at the top of the screen unless told otherwise, that goes away by itself. */
export function showToast(message: string, options: ToastOptions = {}): void {
  if (!isRegionDrawn) drawRegion();
  const toast: Toast = { message, shownAt: performance.now(), ...options };
  // Whatever is being drawn at this moment must not follow the toasts.
  toasts.value = [...toasts.peek().filter((shown) => shown.message !== message), toast];
  const patience = Math.max(SHORTEST_MS, message.length * MS_PER_LETTER);
  setTimeout(() => closeToast(toast), options.isShort ? patience / 2 : patience);
}

function closeToast(toast: Toast): void {
  toasts.value = toasts.value.filter((shown) => shown !== toast);
}

function follow(toast: Toast): void {
  closeToast(toast);
  toast.onTap?.();
}

/** The toasts lie beside the app's stack: "back" never means a toast, and they outlive the page that showed them. */
function drawRegion(): void {
  isRegionDrawn = true;
  const place = document.createElement('div');
  document.body.append(place);
  // The first toast may come while something else is being drawn, which mixes up both.
  queueMicrotask(() => render(<ToastRegion />, place));
  document.addEventListener('click', closeOutdated, true);
}

/** Whoever goes on to the next button is done with what was said about the last one, as is whoever taps the toast. */
function closeOutdated({ target }: MouseEvent): void {
  if (!(target as Element).closest?.(`button, .${styles.toast}`)) return;
  toasts.value = toasts.value.filter(({ shownAt }) => performance.now() - shownAt < JUST_SHOWN_MS);
}

function ToastRegion() {
  return (
    <div class={styles.region}>
      {toasts.value.map((toast) => (
        <div
          key={toast.message}
          class={styles.toast}
          role="alert"
          data-place={toast.place}
          style={{ background: toast.background, color: toast.textColor }}
        >
          {toast.onTap ? (
            <button type="button" class={styles.message} onClick={() => follow(toast)}>
              {toast.message}
            </button>
          ) : (
            <span class={styles.message}>{toast.message}</span>
          )}
          {toast.closeLabel && (
            <button
              type="button"
              class={styles.close}
              aria-label={toast.closeLabel}
              onClick={() => closeToast(toast)}
            >
              <AppIcon name="close" size={20} />
            </button>
          )}
        </div>
      ))}
    </div>
  );
}
