import { parseArgs } from 'node:util';
import { pushSender } from '../sandbox/push/PushSender';
import { type SandboxOptions, startSandbox } from '../sandbox/startSandbox';
import { DEMO_PIN } from '../sandbox/world/customers';
import { SHOPS } from '../sandbox/world/shops';
import { serveSources } from './serveSources';

const { values } = parseArgs({
  options: { address: { type: 'string' }, settings: { type: 'string' }, live: { type: 'boolean' } },
});
const { live, ...options } = values;
// A browser that keeps the built app for starts without a network would never ask for the sources.
const port = Number(process.env.PORT ?? (live ? 8090 : 8080));
const sendText: SandboxOptions['sendText'] = (msisdn, code, { link, order } = {}) => {
  const signIn = link && `your code is ${code}, or open ${url}${link}`;
  const delivery = order && `${code} is the code for order ${order}. Tell it to whoever brings that`;
  const text = signIn ?? delivery ?? `your new PIN is ${code}`;
  console.log(`\nText message to ${msisdn}: ${text}`);
};
const { url, world } = live
  ? await serveSources(port, { ...options, sendText })
  : await startSandbox({ ...options, sendText, port });

console.log(`\nYondo runs on ${url}\n\nSign in with one of these numbers; the PIN is ${DEMO_PIN} for all.`);
for (const { msisdn, about } of world.customers.values()) console.log(`  ${msisdn}  ${about}`);
console.log(`\nShops to pay: ${SHOPS.map(({ code, name }) => `${code} (${name})`).join(', ')}`);
console.log(`\nOpen ${url}/api/demo/withdrawal/71000001, and an agent starts a withdrawal there.`);
if (world.secrets.batch.publicKey !== pushSender.publicKey)
  console.log('\nNo message reaches a closed app: PUSH_PRIVATE_KEY doesn’t belong to the "batch.publicKey".');
console.log('\nOne-time codes appear here as they are sent. Ctrl+C stops.');
