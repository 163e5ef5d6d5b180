import type { MiddlewareHandler } from 'hono';

/** Pages that aren't the app itself, such as one that tells of an error, can't reach into it from the same address. */
export const keepOutOfApp: MiddlewareHandler = async (c, next) => {
  await next();
  const { headers } = c.res;
  const type = headers.get('content-type') ?? '';
  const [, rights] = RIGHTS.find(([kind]) => kind.test(type)) ?? [];
  if (!rights || headers.has('content-security-policy')) return;
  c.header('content-security-policy', rights);
  c.header('x-content-type-options', 'nosniff');
};

/** Drawings need none, and pages those that they have when the app shows them. */
const RIGHTS = [
  [/svg/i, 'sandbox'],
  [
    /html|[/+]xml|xsl/i,
    "sandbox allow-scripts allow-forms allow-modals allow-downloads allow-popups allow-popups-to-escape-sandbox; frame-ancestors 'self'",
  ],
] as const;
