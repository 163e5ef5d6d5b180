/** Of the 4096 bytes that browsers' servers take, keys and seal need 103. */
const ROOM = 3993;

/** Shortens what is longer than a push may be: the whole message stands in the app. */
export function fitPush<Message extends { title: string; body: string }>(message: Message): Message {
  const body = shorten(message.body, excessOf(message));
  const title = shorten(message.title, excessOf({ ...message, body }));
  return { ...message, title, body };
}

function excessOf(message: object): number {
  return Buffer.byteLength(JSON.stringify(message)) - ROOM;
}

/** By that many bytes at least, but never within a character. */
function shorten(text: string, excess: number): string {
  if (excess <= 0) return text;
  const end = '…';
  const room = Math.max(0, Buffer.byteLength(text) - excess - Buffer.byteLength(end));
  const { read } = new TextEncoder().encodeInto(text, new Uint8Array(room));
  return text.slice(0, read) + end;
}
