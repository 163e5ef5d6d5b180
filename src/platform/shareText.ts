import { openShareSheet } from './openShareSheet';

/** Where there is no share sheet, the text is copied, and the customer should be told so. */
export async function shareText(text: string, subject?: string): Promise<'shared' | 'copied'> {
  if (await openShareSheet({ text, title: subject })) return 'shared';
  await navigator.clipboard.writeText(text);
  return 'copied';
}
