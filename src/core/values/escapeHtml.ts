/** For what is put into a formatted text and may hold signs of its own, such as a name. */
export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);
}
