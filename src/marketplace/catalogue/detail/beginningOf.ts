/** So many characters of a formatted text, without the half of a tag or of an "&eacute;" that may be left at its end. */
export function beginningOf(html: string, length: number): string {
  return html.slice(0, length).replace(/\s*(<[^>]*|&[^;\s]*)?$/, '');
}
