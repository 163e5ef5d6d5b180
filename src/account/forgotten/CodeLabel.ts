import { fieldsOf } from '../../core/values/fieldReaders';

/** One choice of a list that the operator's configuration holds. */
export interface CodeLabel {
  code: string;
  label: string;
}

export function readCodeLabels(json: string): readonly CodeLabel[] {
  const rows: unknown = JSON.parse(json);
  if (!Array.isArray(rows)) return [];
  return rows
    .map(fieldsOf)
    .map(({ code, label }) => ({ code: String(code ?? ''), label: String(label ?? '') }));
}
