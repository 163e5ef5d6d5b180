import { readRows, textOf } from '../../core/values/fieldReaders';

/** One choice of a list that the operator's configuration holds. */
export interface CodeLabel {
  code: string;
  label: string;
}

export function readCodeLabels(json: string): readonly CodeLabel[] {
  return readRows(JSON.parse(json), ({ code, label }) => ({
    code: textOf(code) ?? '',
    label: textOf(label) ?? '',
  }));
}
