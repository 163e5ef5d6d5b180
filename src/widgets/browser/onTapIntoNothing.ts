const TOGETHER_MS = 1000;

/**
 * A tapped link to "app://back" is a page that the app's policy forbids, and leaves an empty frame. The browser doesn't say
 * where such a link leads, but no other one would have shown anything either. Nor does it say whose link it was: that
 * frame loads, as nothing, at about the same time. What a page tries by itself is no wish of the customer's. Returns what
 * ends the listening.
 */
export function onTapIntoNothing(frame: HTMLIFrameElement | null, listener: () => void): () => void {
  let forbiddenAt = Number.NEGATIVE_INFINITY;
  let loadedAt = Number.NEGATIVE_INFINITY;
  const isTapped = () => document.activeElement === frame && navigator.userActivation?.isActive;
  const look = () => {
    if (Math.abs(forbiddenAt - loadedAt) < TOGETHER_MS) listener();
  };
  const noteForbidden = ({ effectiveDirective, timeStamp }: SecurityPolicyViolationEvent) => {
    if (effectiveDirective !== 'frame-src' || !isTapped()) return;
    forbiddenAt = timeStamp;
    look();
  };
  const noteLoad = ({ timeStamp }: Event) => {
    if (!isTapped()) return;
    loadedAt = timeStamp;
    look();
  };
  document.addEventListener('securitypolicyviolation', noteForbidden);
  frame?.addEventListener('load', noteLoad);
  return () => {
    document.removeEventListener('securitypolicyviolation', noteForbidden);
    frame?.removeEventListener('load', noteLoad);
  };
}
