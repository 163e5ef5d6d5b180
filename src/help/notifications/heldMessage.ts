import { signal } from '@preact/signals';
import type { LandingMessage } from './PushNotification';

/** Of the operator's, for whoever is at home next: it must not open over what the customer is doing. */
export const heldMessage = signal<LandingMessage | undefined>(undefined);

export async function showHeldMessage(): Promise<void> {
  const message = heldMessage.peek();
  heldMessage.value = undefined;
  if (!message) return;
  const { showLandingMessage } = await import('./showLandingMessage');
  await showLandingMessage(message);
}
