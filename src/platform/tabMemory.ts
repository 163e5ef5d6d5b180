const SIGN_OUTS = 'signOuts';

/**
 * What a tab still knows after the app has started anew in it, until somebody signs out in any tab. Where a browser keeps
 * nothing, that is nothing.
 */
export function rememberInTab(name: string, text: string): void {
  try {
    sessionStorage.setItem(name, `${countSignOuts()} ${text}`);
  } catch {
    // A private window may refuse even to say that it has none.
  }
}

/** Gives it once. */
export function takeFromTab(name: string): string | null {
  try {
    const kept = sessionStorage.getItem(name);
    sessionStorage.removeItem(name);
    const mark = `${countSignOuts()} `;
    return kept?.startsWith(mark) ? kept.slice(mark.length) : null;
  } catch {
    return null;
  }
}

/** Also for tabs that the phone has put to sleep, and that nobody can tell anything. */
export function forgetInAllTabs(): void {
  try {
    localStorage.setItem(SIGN_OUTS, String(countSignOuts() + 1));
  } catch {
    // Then no tab remembers anything.
  }
}

function countSignOuts(): number {
  return Number(localStorage.getItem(SIGN_OUTS));
}
