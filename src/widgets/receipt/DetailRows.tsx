import { RecapRow } from './RecapRow';

/** One thing that there is to know about an operation, and what it is called. Without a text it is left out. */
export type Detail = readonly [label: string, text: string | undefined];

/** They stand in a `<dl>`. */
export function DetailRows({ details }: { details: readonly Detail[] }) {
  return details.map(
    ([label, text]) =>
      text && (
        <RecapRow key={label} label={label}>
          {text}
        </RecapRow>
      ),
  );
}
