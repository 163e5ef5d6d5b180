/** The words alone of a text that may be a formatted one, for where nothing but words can be shown. */
export function withoutMarkup(text: string): string {
  if (!/<\/?[a-z]|&#?\w+;/i.test(text)) return text;
  const parted = text.replace(/<\/(p|div|li|tr|h\d)>|<br/gi, '\n$&');
  return new DOMParser().parseFromString(parted, 'text/html').body.textContent.trim();
}
