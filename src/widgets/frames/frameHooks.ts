import type { ComponentChildren } from 'preact';

/** What lies above the widgets but belongs to every page frame. The app fills it in when it starts. */
export const frameHooks = {
  /** The content of the menu that slides in from the side. */
  sideMenu: (): ComponentChildren => null,
  /** The strip of stories on a page that shows one. */
  stories: (): ComponentChildren => null,
  /** The marks at the foot of a page that asks for them. */
  badges: (_badgeA: boolean, _badgeB: boolean): ComponentChildren => null,
};
