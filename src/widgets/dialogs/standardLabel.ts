import { translate } from '../../core/translations/translate';

/** Screens made on the server write these two labels in French, whatever the customer's language is. */
const STANDARD_LABELS: Readonly<Record<string, string>> = { Fermer: 'CLOSE', Valider: 'VALIDATE' };

export function standardLabel(label: string): string {
  const key = STANDARD_LABELS[label];
  return key ? translate(key) : label;
}
