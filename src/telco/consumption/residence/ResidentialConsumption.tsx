import type { ShowActionBar } from '../../../widgets/sheets/useActionBar';

export function ResidentialConsumption(_props: { onBar: ShowActionBar }) {
  return null;
}
