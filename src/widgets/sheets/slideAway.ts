/**
 * Shows a layer that has just left the stack for as long as its closing motion takes. It covers the page until then,
 * so that the second half of a double tap doesn't land on what lies beneath.
 */
export function slideAway(layer: HTMLElement, leaving: string): void {
  const { left, top, width, height } = layer.getBoundingClientRect();
  // A web page would load once more, and whatever it does then.
  if (!width || layer.querySelector('iframe')) return;
  const ground = getComputedStyle(layer.children[0] as Element);
  const hasHardlyAppeared = Number.parseFloat(ground.opacity) < 0.5;
  queueMicrotask(() => {
    Object.assign(layer.style, {
      position: 'fixed',
      left: `${left}px`,
      top: `${top}px`,
      width: `${width}px`,
      height: `${height}px`,
      // A wait card whose answer comes at once would only flash up.
      opacity: hasHardlyAppeared ? '0' : '',
    });
    layer.classList.add(leaving);
    layer.setAttribute('aria-hidden', 'true');
    document.body.append(layer);
    // Of the panel and its ground only: what moves within, such as a story or a spinner, may never end.
    const motions = [...layer.children].flatMap((part) => part.getAnimations?.() ?? []);
    void Promise.allSettled(motions.map((motion) => motion.finished)).then(() => layer.remove());
  });
}
