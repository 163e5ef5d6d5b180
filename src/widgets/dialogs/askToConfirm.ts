import { type AppDialogOptions, showAppDialog } from './showAppDialog';

/** A question to be answered with yes or no; closing it means no. */
export function askToConfirm(question: string, options: AppDialogOptions): Promise<boolean> {
  return showAppDialog(question, { ...options, showReceiptHint: false });
}
