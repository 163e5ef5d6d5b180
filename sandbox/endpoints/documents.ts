/*
 * Turns a posted set of facts and statement rows into a one-page PDF, answered as Base64 text.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { onePagePdf } from '../server/onePagePdf';

interface StatementRow {
  date: string;
  amount: string;
  service: string;
}

export function documents(): Hono<ApiEnv> {
  return new Hono<ApiEnv>().post('/download-invoice', async (c) => {
    // Fields other than transactionItems become lines of name, tab and value. Without
    // transactionItems there are simply no rows.
    const { transactionItems = [], ...given } = (await c.req.json()) as Record<string, unknown>;
    const facts = Object.entries(given).map(([name, value]) => `${name}\t${value}`);
    const rows = (transactionItems as StatementRow[]).map((row) =>
      [row.date, row.amount, row.service].join('\t'),
    );
    // btoa refuses characters above code 255, so onePagePdf has to return one character per byte.
    return c.text(btoa(onePagePdf(['Corvane Money', '', ...facts, '', ...rows])));
  });
}
