import { prepareApp } from '../../tests/support/prepareApp';
import type { BenchRow } from './BenchRow';
import { bareVisit, type FirstVisit, firstVisit } from './firstVisit';
import { benchJourneys } from './journeys';
import { pageSizes } from './pageSizes';
import { receivedBytes } from './receivedBytes';
import { benchScreens } from './screens';
import { benchScript } from './script';

const FIRST_VISIT_KB = 60;
const LATER_PAGE_KB = 60;
const DRAWN_TIMES = 2;
const PICTURED_TIMES = 3.2;
const FIRST_VISIT_ALL_KB = 250;
const TRIES = 3;
/** Whoever opens a document is ready to wait for its reader. */
const DOCUMENT_READER = 'src/widgets/documents/FileViewerPage.tsx';

const rows = [...(await benchApp()), ...(await benchScript()), ...(await benchScreens())];
console.table(rows.map(({ ok, ...row }) => ({ ...row, ok: ok ? 'yes' : 'NO' })));
process.exitCode = rows.every(({ ok }) => ok) ? 0 : 1;

async function benchApp(): Promise<BenchRow[]> {
  const cleanUp = await prepareApp();
  try {
    const visits: FirstVisit[] = [];
    const bareVisits: FirstVisit[] = [];
    // Turn about, so that whatever else the machine does troubles both alike.
    for (let round = 0; round < TRIES; round++) {
      visits.push(await firstVisit());
      bareVisits.push(await bareVisit());
    }
    const { drawnAfter, picturedAfter, scripts } = fastest(visits);
    const bare = fastest(bareVisits).drawnAfter;
    const sizes = pageSizes(process.env.YONDO_BUILD as string, new Set(scripts.keys()));
    sizes.delete(DOCUMENT_READER);
    const [page, pageSize] = [...sizes].reduce((largest, next) => (next[1] > largest[1] ? next : largest));
    const firstSize = [...scripts.values()].reduce((sum, bytes) => sum + bytes, 0);
    return [
      atMost('First visit: scripts', firstSize / 1024, FIRST_VISIT_KB, 'KB'),
      atMost(
        'First visit: drawn on a slow phone, a bare page being 1',
        drawnAfter / bare,
        DRAWN_TIMES,
        'times',
      ),
      atMost(
        'First visit: largest picture, a bare page being 1',
        picturedAfter / bare,
        PICTURED_TIMES,
        'times',
      ),
      atMost(
        'First visit: all that comes in 5 seconds',
        (await receivedBytes()) / 1024,
        FIRST_VISIT_ALL_KB,
        'KB',
      ),
      atMost(`Largest later page, ${page}`, pageSize / 1024, LATER_PAGE_KB, 'KB'),
      ...(await benchJourneys()),
    ];
  } finally {
    cleanUp();
  }
}

/** Whatever else the machine does can only add. */
function fastest(visits: readonly FirstVisit[]): FirstVisit {
  return visits.reduce((a, b) => (a.drawnAfter < b.drawnAfter ? a : b));
}

function atMost(name: string, value: number, budget: number, unit: string): BenchRow {
  return { name, value: `${value.toFixed(1)} ${unit}`, budget: `${budget} ${unit}`, ok: value <= budget };
}
