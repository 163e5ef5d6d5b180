import type { ComponentChildren, RefObject } from 'preact';
import { useEffect, useLayoutEffect, useRef } from 'preact/hooks';
import { focusFront, isFocusFree } from '../stack/freeFocus';
import { useDragDown } from '../useDragDown';
import { followKeyboard } from './followKeyboard';
import styles from './Panel.module.css';
import { slideAway } from './slideAway';

export interface PanelLook {
  placement?: 'bottom' | 'middle' | 'side' | 'full';
  /** A tap beside the panel closes it, and so does the Escape key. */
  isDismissible?: boolean;
  /** A finger can pull the panel down to close it. */
  draggable?: boolean;
  /** What a screen reader calls the panel. */
  label?: string;
}

interface PanelProps extends PanelLook {
  /** Gets the focus back when the panel closes. */
  opener: Element | null;
  onDismiss: () => void;
  children: ComponentChildren;
}

const FAR_PX = 100;
const FLICK_PX_PER_MS = 0.5;

/** While it is on top, the stack keeps everything beneath it out of reach: the focus stays inside. */
export function Panel({
  placement = 'bottom',
  isDismissible = true,
  draggable = placement === 'bottom',
  label,
  opener,
  onDismiss,
  children,
}: PanelProps) {
  const layer = useRef<HTMLDivElement>(null);
  const panel = useRef<HTMLDivElement>(null);
  const dismiss = isDismissible ? onDismiss : undefined;

  usePullAway(panel, draggable ? onDismiss : undefined);
  useEscape(layer, dismiss);
  useEffect(followKeyboard, []);
  const giveName = () => {
    if (!label) nameByFirstWords(panel.current);
  };
  useLayoutEffect(giveName, [label]);
  // Some of its words may only come now.
  useEffect(giveName, [label]);
  // At once: a card may close before its first frame, and has to give the focus back all the same.
  useLayoutEffect(() => takeFocus(panel.current, opener), [opener]);
  useLayoutEffect(() => {
    const element = layer.current;
    return () => element && slideAway(element, styles.leaving ?? '');
  }, []);

  return (
    <div ref={layer} class={`${styles.layer} ${styles[placement]}`}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the Escape key does the same */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the Escape key does the same */}
      <div class={styles.scrim} onClick={dismiss} />
      <div ref={panel} class={styles.panel} role="dialog" aria-modal="true" aria-label={label} tabIndex={-1}>
        {draggable && <div class={styles.grip} />}
        {children}
      </div>
    </div>
  );
}

/** Far or fast enough closes the panel; otherwise it comes back up. */
function usePullAway(panel: RefObject<HTMLElement | null>, onClose: (() => void) | undefined): void {
  function place(pixels: number): void {
    if (!panel.current) return;
    panel.current.style.transition = pixels ? 'none' : '';
    panel.current.style.transform = pixels ? `translateY(${pixels}px)` : '';
  }
  useDragDown(
    panel,
    onClose && {
      onPull: place,
      onRelease: (pixels, speed) => (pixels > FAR_PX || speed > FLICK_PX_PER_MS ? onClose() : place(0)),
    },
  );
}

function nameByFirstWords(panel: HTMLElement | null): void {
  panel?.setAttribute('aria-label', panel.querySelector('h1, h2, label, p, strong')?.textContent ?? '');
}

/** Where the focus was to go when the last panel closed. One that opens in its place, such as the PIN pad, leads back there. */
let wayBack: Element | null = null;

/** Returns what gives the focus back to where it was. */
function takeFocus(panel: HTMLElement | null, opener: Element | null): () => void {
  const formerWay = wayBack;
  const holder = document.activeElement;
  if (holder === panel || !panel?.contains(holder)) {
    (panel?.querySelector<HTMLElement>('[autofocus]') ?? panel)?.focus({ preventScroll: true });
  }
  return () => {
    const isThere = opener?.isConnected && opener !== document.body && !opener.closest('[aria-hidden]');
    const way = isThere ? opener : formerWay;
    wayBack = way;
    requestAnimationFrame(() => {
      if (!isFocusFree()) return;
      // In a panel that is sliding away, the focus would be lost with it.
      if (way instanceof HTMLElement && !way.closest('[aria-hidden]')) way.focus({ preventScroll: true });
      // It may have gone as well, with its page.
      if (isFocusFree()) focusFront();
    });
  };
}

function useEscape(layer: RefObject<HTMLElement | null>, onEscape: (() => void) | undefined): void {
  const latest = useRef(onEscape);
  latest.current = onEscape;
  useEffect(() => {
    const listen = (event: KeyboardEvent) => {
      const isOnTop = !layer.current?.closest('[inert]');
      if (event.key === 'Escape' && !event.defaultPrevented && isOnTop) latest.current?.();
    };
    document.addEventListener('keydown', listen);
    return () => document.removeEventListener('keydown', listen);
  }, [layer]);
}
