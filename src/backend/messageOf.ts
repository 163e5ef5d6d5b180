/** What a refusal says to the customer, which comes last: "CODE:00359;…" or "CODE:00359;MESSAGE:…". */
export function messageOf(refusal: string): string {
  return refusal
    .slice(refusal.lastIndexOf(';') + 1)
    .replace(/^\s*message\s*:/i, '')
    .trim();
}
