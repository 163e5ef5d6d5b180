/** What a tab still knows after the app has started anew in it. Where a browser keeps nothing, that is nothing. */
export function rememberInTab(name: string, text: string): void {
  try {
    sessionStorage.setItem(name, text);
  } catch {
    // A private window may refuse even to say that it has none.
  }
}

/** Gives it once. */
export function takeFromTab(name: string): string | null {
  try {
    const text = sessionStorage.getItem(name);
    sessionStorage.removeItem(name);
    return text;
  } catch {
    return null;
  }
}
