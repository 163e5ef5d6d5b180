import { debugLog } from '../../core/debugLog';
import { BrowserHistory } from '../../core/navigation/BrowserHistory';
import { NavDirection, type Navigator } from '../../core/navigation/Navigator';

/** Shows the page that the address names, as after a reload, and lets the browser's history follow from then on. */
export async function openFirstPage(navigator: Navigator): Promise<void> {
  await openAddress(navigator, location.pathname + location.search);
  navigator.follow(
    new BrowserHistory({
      back: () => navigator.backGesture(),
      revisit: (address) => {
        const mayLeave = navigator.mayLeavePage();
        if (mayLeave) void openAddress(navigator, address);
        return mayLeave;
      },
    }),
  );
}

/** An address from outside may lead nowhere, or to where this customer may not go. */
async function openAddress(navigator: Navigator, address: string): Promise<void> {
  const direction = NavDirection.REPLACE_ALL;
  try {
    await navigator.openRoute(address, { direction });
  } catch (error) {
    debugLog('The address opens no page', error);
    await navigator.openRoute('/home', { direction });
  }
}
