const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 60_000;

/**
 * Keeps a line open on which a server speaks when it has something to say. One that breaks is opened again, soon at
 * first, then less often, and at once when the network is back. The answer closes it for good.
 */
export function keepLine(address: string, greeting: string, onText: (text: string) => void): () => void {
  let socket: WebSocket;
  let timer: ReturnType<typeof setTimeout>;
  let pauseMs = FIRST_PAUSE_MS;
  let isWanted = true;

  const open = () => {
    clearTimeout(timer);
    socket = new WebSocket(address);
    socket.onopen = () => socket.send(greeting);
    socket.onmessage = ({ data }) => {
      // A server that turns callers away opens the line, too.
      pauseMs = FIRST_PAUSE_MS;
      if (isWanted) onText(String(data));
    };
    socket.onclose = () => {
      if (isWanted) timer = setTimeout(open, pauseMs);
      pauseMs = Math.min(pauseMs * 2, LONGEST_PAUSE_MS);
    };
  };
  const openAtOnce = () => {
    if (socket.readyState === WebSocket.CLOSED) open();
  };

  open();
  addEventListener('online', openAtOnce);
  return () => {
    isWanted = false;
    clearTimeout(timer);
    removeEventListener('online', openAtOnce);
    socket.close();
  };
}
