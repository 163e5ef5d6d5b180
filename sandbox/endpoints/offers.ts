/*
 * Lists what the offer tree holds under a tag or a parent node, worded in the caller's language.
 */
import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { nodeAnswer, nodesTagged, nodesUnder } from '../offers/tree';
import type { World } from '../world/World';

/** What can be bought for a phone line. */
export function offers(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/services/:tags/tag', (c) => {
    const receiver = c.req.query('msisdn') ?? c.get('session').customer.msisdn;
    // A receiver that is no Corvane line gets an empty list, not an error.
    const nodes = world.isCorvaneLine(receiver) ? nodesTagged(c.req.param('tags')) : [];
    return c.json(nodes.map((node) => nodeAnswer(node, languageOf(c))));
  });

  router.get('/services', (c) =>
    c.json(nodesUnder(Number(c.req.query('parent'))).map((node) => nodeAnswer(node, languageOf(c)))),
  );

  return router;
}
