/** Nobody has it, or only a page as a whole. */
export function isFocusFree(): boolean {
  return document.activeElement?.matches('body, [data-page]') ?? true;
}

/** For a focus whose place has gone: the customer goes on from the top of what is in front. */
export function focusFront(): void {
  const places = [...document.querySelectorAll<HTMLElement>('[data-page], [role=dialog]')];
  const front = places.findLast((place) => !place.closest('[inert], [hidden], [aria-hidden]'));
  front?.focus({ preventScroll: true });
}
