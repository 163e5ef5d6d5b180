/** How long a browser may take to begin with it. */
const PATIENCE_MS = 60_000;

/** Puts a file among the customer's downloads. */
export function saveFile(file: File): void {
  const anchor = document.createElement('a');
  anchor.href = URL.createObjectURL(file);
  anchor.download = file.name;
  anchor.click();
  setTimeout(() => URL.revokeObjectURL(anchor.href), PATIENCE_MS);
}
