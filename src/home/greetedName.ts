import { capitalize } from '../core/values/capitalize';

const LONG_ENOUGH = 5;

/** How home greets a customer: by the first name, or by two where the first is too short to stand alone. */
export function greetedName(firstName: string, lastName: string): string {
  if (!firstName) return '';
  const name = `${firstName} ${lastName}`.trim();
  const [first = '', second] = name.split(/\s+/);
  if (second === undefined) return name;
  return first.length >= LONG_ENOUGH ? capitalize(first) : `${capitalize(first)} ${capitalize(second)}`;
}
