/** One line of `npm run bench`: a figure beside the budget that it has to keep. */
export interface BenchRow {
  name: string;
  value: string;
  budget: string;
  ok: boolean;
}
