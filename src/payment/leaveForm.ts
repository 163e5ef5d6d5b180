import { container } from '../core/Container';
import { SettingsStore } from '../core/SettingsStore';
import type { PaymentEnd } from './Payment';

interface FormWays {
  empty: () => void;
  /** Without one it stays open, whatever the customer's settings say. */
  leavePage?: () => void;
}

/** What becomes of a form after its payment: it keeps what was entered only where nothing can have gone. */
export function leaveForm(end: PaymentEnd, { empty, leavePage }: FormWays): void {
  if (end === 'refused' || end === 'cancelled') return;
  const isLeft = leavePage && container.get(SettingsStore).appSettings.leftPageAfterOperation;
  if (end === 'sent' && isLeft) leavePage();
  else empty();
}
