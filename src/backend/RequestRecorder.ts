import { Refusal } from './failures';

export type CallEnd = { state: 'SUCCESS' | 'FAILED'; status: number; message?: string };

/** Listens to every call while somebody looks for a fault; most of the time there is none. */
export interface RequestRecorder {
  /** `url` comes without its query. Returns what takes the call's end. */
  recordRequest(method: string, url: string): (end: CallEnd) => void;
}

/** The failure as it came: explaining it to the customer may take as long as a sheet stays open. */
export function failedEnd(failure: unknown): CallEnd {
  const status = failure instanceof Refusal ? failure.statusNumber : 0;
  return { state: 'FAILED', status, message: failure instanceof Error ? failure.message : String(failure) };
}
