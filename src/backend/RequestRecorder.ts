export type CallEnd = { state: 'SUCCESS' | 'FAILED'; status: number; message?: string };

/** Listens to every call while somebody looks for a fault; most of the time there is none. */
export interface RequestRecorder {
  /** `url` comes without its query. Returns what takes the call's end. */
  recordRequest(method: string, url: string): (end: CallEnd) => void;
}
