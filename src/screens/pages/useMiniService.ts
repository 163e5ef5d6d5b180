import { useEffect, useState } from 'preact/hooks';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import type { MiniServiceRecord } from '../services/MiniServiceRecord';
import { openLibrary } from '../services/openLibrary';

/** Why there is nothing to show. */
export type MissingService = 'loading' | 'unknown' | 'unreachable';

interface WantedService {
  code: string;
  /** Where whoever opens it has it already. */
  given?: MiniServiceRecord;
  /** Instead of telling the customer that there is none. */
  onUnknown?: () => void;
}

/** What the operator has published under a code, and the way to look for it again. */
export function useMiniService({ code, given, onUnknown }: WantedService): {
  found: MiniServiceRecord | MissingService;
  find(): Promise<void>;
} {
  const [found, setFound] = useState<MiniServiceRecord | MissingService>(given ?? 'loading');

  async function find(): Promise<void> {
    setFound('loading');
    try {
      await openLibrary();
      const record = await container.get(MiniServiceLibrary).findMiniService(code);
      if (!record && onUnknown) onUnknown();
      else setFound(record ?? 'unknown');
    } catch (error) {
      debugLog('A mini-service could not be loaded', error);
      setFound('unreachable');
    }
  }

  useEffect(() => {
    if (!given) void find();
  }, []);
  return { found, find };
}
