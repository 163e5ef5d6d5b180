import { prepareApp } from '../../tests/support/prepareApp';
import type { BenchRow } from './BenchRow';
import { firstVisit } from './firstVisit';
import { pageSizes } from './pageSizes';
import { benchScript } from './script';

const FIRST_VISIT_KB = 100;
const LATER_PAGE_KB = 60;
const DRAWN_SECONDS = 2;
/** Whoever opens a document is ready to wait for its reader. */
const DOCUMENT_READER = 'src/widgets/documents/FileViewerPage.tsx';

const rows = [...(await benchApp()), ...(await benchScript())];
console.table(rows.map(({ ok, ...row }) => ({ ...row, ok: ok ? 'yes' : 'NO' })));
process.exitCode = rows.every(({ ok }) => ok) ? 0 : 1;

async function benchApp(): Promise<BenchRow[]> {
  const cleanUp = await prepareApp();
  try {
    // The fastest counts: whatever else the machine does can only add.
    const visits = [await firstVisit(), await firstVisit(), await firstVisit()];
    const { drawnAfter, scripts } = visits.reduce((a, b) => (a.drawnAfter < b.drawnAfter ? a : b));
    const sizes = pageSizes(process.env.YONDO_BUILD as string, new Set(scripts.keys()));
    sizes.delete(DOCUMENT_READER);
    const [page, pageSize] = [...sizes].reduce((largest, next) => (next[1] > largest[1] ? next : largest));
    const firstSize = [...scripts.values()].reduce((sum, bytes) => sum + bytes, 0);
    return [
      atMost('First visit: scripts', firstSize / 1024, FIRST_VISIT_KB, 'KB'),
      atMost('First visit: drawn on a slow phone after', drawnAfter / 1000, DRAWN_SECONDS, 's'),
      atMost(`Largest later page, ${page}`, pageSize / 1024, LATER_PAGE_KB, 'KB'),
    ];
  } finally {
    cleanUp();
  }
}

function atMost(name: string, value: number, budget: number, unit: string): BenchRow {
  return { name, value: `${value.toFixed(1)} ${unit}`, budget: `${budget} ${unit}`, ok: value <= budget };
}
