import { type AddressInfo, connect, createServer, type Socket } from 'node:net';
import { setTimeout } from 'node:timers/promises';

/** A phone's line to a host, on which every word takes as long as it is told to. */
export interface FarLine {
  url: string;
  /** Milliseconds from a question to its answer. */
  roundTrip: number;
  /** Bytes so far. */
  readonly traffic: { down: number; up: number };
  /** As hosts do when nobody has said anything for a while. */
  hangUp(): void;
  close(): void;
}

export function farLine(host: string): FarLine {
  const traffic = { down: 0, up: 0 };
  const phones = new Set<Socket>();
  const relay = createServer((phone) => {
    phones.add(phone);
    phone.on('close', () => phones.delete(phone));
    const far = connect(Number(new URL(host).port), 'localhost');
    for (const end of [phone, far]) end.on('error', () => phone.destroy());
    // To call somebody takes a round trip as well.
    carry(phone, far, 'up', setTimeout(line.roundTrip));
    carry(far, phone, 'down');
  }).listen(0);

  function carry(
    from: Socket,
    to: Socket,
    way: keyof typeof traffic,
    first: Promise<unknown> = Promise.resolve(),
  ) {
    let before = first;
    const later = (deliver: () => unknown) => {
      const arrival = setTimeout(line.roundTrip / 2);
      before = before.then(() => arrival).then(deliver);
    };
    from.on('data', (data) => {
      traffic[way] += data.length;
      later(() => to.write(data));
    });
    from.on('end', () => later(() => to.end()));
    from.on('close', () => later(() => to.destroy()));
  }

  const line: FarLine = {
    url: `https://localhost:${(relay.address() as AddressInfo).port}`,
    roundTrip: 0,
    traffic,
    hangUp: () => {
      for (const phone of phones) phone.destroy();
    },
    close: () => {
      line.hangUp();
      relay.close();
    },
  };
  return line;
}
