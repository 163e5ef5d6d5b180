import { container } from '../core/Container';
import { SettingsStore } from '../core/SettingsStore';
import type { PaymentEnd } from './Payment';

interface FormWays {
  empty: () => void;
  leavePage: () => void;
}

/** What becomes of a form after its payment: it keeps what was entered only where nothing can have gone. */
export function leaveForm(end: PaymentEnd, { empty, leavePage }: FormWays): void {
  if (end === 'refused' || end === 'cancelled') return;
  if (end === 'sent' && container.get(SettingsStore).appSettings.leftPageAfterOperation) leavePage();
  else empty();
}
