/** Nobody has it, or only a page as a whole, or a control that is disabled: from that one the browser takes it a little later. */
export function isFocusFree(): boolean {
  return document.activeElement?.matches('body, [data-page], :disabled') ?? true;
}

/** For a focus whose place has gone: the customer goes on from the top of what is in front. */
export function focusFront(): void {
  const places = [...document.querySelectorAll<HTMLElement>('[data-page], [role=dialog]')];
  const front = places.findLast((place) => !place.closest('[inert], [hidden], [aria-hidden]'));
  front?.focus({ preventScroll: true });
}
