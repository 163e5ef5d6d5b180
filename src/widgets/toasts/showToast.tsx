import { signal } from '@preact/signals';
import { render } from 'preact';
import { AppIcon } from '../icons/AppIcon';
import styles from './showToast.module.css';

export interface ToastOptions {
  /** With a label the toast can be closed before its time. */
  closeLabel?: string;
  background?: string;
  textColor?: string;
}

interface Toast extends ToastOptions {
  message: string;
}

const DURATION_MS = 4000;

const toasts = signal<readonly Toast[]>([]);
let isRegionDrawn = false;

/** A short message at the top of the screen that goes away by itself. */
export function showToast(message: string, options: ToastOptions = {}): void {
  if (!isRegionDrawn) drawRegion();
  const toast: Toast = { message, ...options };
  toasts.value = [...toasts.value.filter((shown) => shown.message !== message), toast];
  setTimeout(() => closeToast(toast), DURATION_MS);
}

function closeToast(toast: Toast): void {
  toasts.value = toasts.value.filter((shown) => shown !== toast);
}

/** The toasts lie beside the app's stack: "back" never means a toast, and they outlive the page that showed them. */
function drawRegion(): void {
  isRegionDrawn = true;
  const place = document.createElement('div');
  document.body.append(place);
  render(<ToastRegion />, place);
}

function ToastRegion() {
  return (
    <div class={styles.region} role="status">
      {toasts.value.map((toast) => (
        <div
          key={toast.message}
          class={styles.toast}
          style={{ background: toast.background, color: toast.textColor }}
        >
          <span>{toast.message}</span>
          {toast.closeLabel && (
            <button type="button" aria-label={toast.closeLabel} onClick={() => closeToast(toast)}>
              <AppIcon name="close" size={20} />
            </button>
          )}
        </div>
      ))}
    </div>
  );
}
