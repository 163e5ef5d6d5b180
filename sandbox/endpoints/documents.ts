import { Hono } from 'hono';
import type { ApiEnv } from '../guards';
import { onePagePdf } from '../onePagePdf';

export function documents(): Hono<ApiEnv> {
  return new Hono<ApiEnv>().post('/download-invoice', async (c) => {
    const given = Object.entries((await c.req.json()) as Record<string, unknown>);
    const lines = given
      .filter(([, value]) => value && typeof value !== 'object')
      .map((row) => row.join(': '));
    return c.text(btoa(onePagePdf(['Corvane Money', '', ...lines])));
  });
}
