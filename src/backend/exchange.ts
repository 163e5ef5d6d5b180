import { NoAnswer } from './failures';
import { noteAnswer, noteLoss } from './networkReturns';
import type { Answer } from './readAnswer';

export interface Exchange {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  url: string;
  body?: unknown;
  /** Without one, the call waits as long as it takes. */
  timeoutMs?: number;
  /** For what must not be done twice, whatever breaks on the way: names the call, however often it is sent. */
  once?: string;
}

/** On their way. */
const reads = new Set<AbortController>();

/** The phone leaves the network by which they went, and nobody may ever answer them: they are soon asked for again. */
export function cutReads(): void {
  for (const read of reads) read.abort();
}

/** One call over the network; fails with `NoAnswer`. */
export async function exchange(
  { method, url, body, timeoutMs, once }: Exchange,
  headers?: Record<string, string>,
): Promise<Answer & { headers: Headers }> {
  const [address = url] = url.split('?');
  const abort = new AbortController();
  const timer = timeoutMs ? setTimeout(() => abort.abort(), timeoutMs) : undefined;
  if (method === 'GET' && !once) reads.add(abort);
  try {
    const text = body === undefined ? undefined : JSON.stringify(body);
    const response = await fetch(url, {
      method,
      headers: { ...headers, ...(once && { 'Idempotency-Key': once }) },
      body: text,
      cache: 'no-store',
      signal: abort.signal,
      ...(once && unrepeatable(url, text)),
    });
    const data = new Uint8Array(await response.arrayBuffer());
    noteAnswer(address);
    const { status, headers: told } = response;
    return { status, headers: told, contentType: told.get('content-type'), data };
  } catch (error) {
    noteLoss(address);
    throw new NoAnswer(error);
  } finally {
    clearTimeout(timer);
    reads.delete(abort);
  }
}

/**
 * When a connection that was kept from earlier calls breaks, browsers send a call again by themselves, a POST too. Back
 * ends that know the key answer the second one like the first. For all others the call takes a way on which browsers
 * don't: over HTTP/2 its body comes as a stream, which HTTP/1.1 knows nothing of; there it gets a connection of its
 * own, since calls without credentials don't share those of others, and the back end closes theirs after each answer.
 * A GET has no body: over HTTP/2 only its key helps.
 */
export function unrepeatable(url: string, text?: string): RequestInit & { duplex?: 'half' } {
  const hasBody = text !== undefined;
  const stream =
    hasBody && takesStreams(url) ? { body: new Response(text).body, duplex: 'half' as const } : {};
  return { credentials: 'omit', ...stream };
}

/**
 * The way on which such calls go has a connection of its own. It opens while the customer still types: to call somebody
 * takes twice as long as to ask them something. Over HTTP/1.1 there is nothing to open ahead, since each of these calls
 * needs a connection that nobody has used.
 */
export async function openWayAhead(address: string): Promise<void> {
  if (!takesStreams(address)) return;
  const { href } = new URL('/manifest.webmanifest', address);
  // Whatever it answers, and if it doesn't: the call itself will tell.
  await fetch(href, { method: 'HEAD', credentials: 'omit', mode: 'no-cors', cache: 'no-store' }).catch(
    () => {},
  );
}

/** By the connections so far. A back end on another address has to allow that look: "Timing-Allow-Origin". */
function takesStreams(url: string): boolean {
  const { origin } = new URL(url);
  const calls = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
  const last = calls.findLast(
    ({ name, nextHopProtocol }) => nextHopProtocol && name.startsWith(`${origin}/`),
  );
  return /^h[23]/.test(last?.nextHopProtocol ?? '') && sendsStreams(url);
}

/**
 * Whether this browser sends a body as a stream. Older Chromes do, though their requests show no `duplex`; others never
 * read that option, or make a text of the stream.
 */
function sendsStreams(url: string): boolean {
  let isRead = false;
  const { headers } = new Request(url, {
    method: 'POST',
    body: new ReadableStream(),
    get duplex() {
      isRead = true;
      return 'half';
    },
  } as RequestInit);
  return isRead && !headers.has('content-type');
}
