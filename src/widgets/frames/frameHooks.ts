import type { ComponentChildren } from 'preact';

export interface ShownBalances {
  showMoneyBalance: boolean;
  showTelcoBalance: boolean;
}

/** What lies above the widgets but belongs to every page frame. The app fills it in when it starts. */
export const frameHooks = {
  /** The content of the menu that slides in from the side. */
  sideMenu: (): ComponentChildren => null,
  /** What the customer has, on a page that asks for it. */
  balances: (_which: ShownBalances): ComponentChildren => null,
};
