export type ConnectionKind = 'none' | 'wifi' | 'mobile' | 'other';

/** What phones tell of their connection; other browsers only know whether there is one. */
interface NetworkInformation extends EventTarget {
  type?: string;
}

const KINDS: Readonly<Record<string, ConnectionKind>> = { wifi: 'wifi', cellular: 'mobile', none: 'none' };

export function connectionKind(): ConnectionKind {
  if (!navigator.onLine) return 'none';
  return KINDS[networkInformation()?.type ?? ''] ?? 'other';
}

/** Returns what ends the listening. */
export function onConnectionChange(listener: (kind: ConnectionKind) => void): () => void {
  let last = connectionKind();
  const tell = () => {
    const kind = connectionKind();
    if (kind === last) return;
    last = kind;
    listener(kind);
  };
  const sources = [
    [window, 'online'],
    [window, 'offline'],
    [networkInformation(), 'change'],
  ] as const;
  for (const [source, event] of sources) source?.addEventListener(event, tell);
  return () => {
    for (const [source, event] of sources) source?.removeEventListener(event, tell);
  };
}

function networkInformation(): NetworkInformation | undefined {
  return (navigator as { connection?: NetworkInformation }).connection;
}
