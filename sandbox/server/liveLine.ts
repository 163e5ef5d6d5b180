import { upgradeWebSocket } from '@hono/node-server';

type Tell = (news: object) => void;

/**
 * A line over which a phone hears news as they come. It says first who it is: `listen` then gives what ends the line, or
 * nothing for a stranger.
 */
export function liveLine<Greeting>(listen: (greeting: Greeting, tell: Tell) => (() => void) | undefined) {
  return upgradeWebSocket(() => {
    let stop: (() => void) | undefined;
    return {
      onMessage({ data }, socket) {
        stop = listen(JSON.parse(String(data)), (news) => socket.send(JSON.stringify(news)));
        if (!stop) socket.close(4403);
      },
      onClose: () => stop?.(),
    };
  });
}
