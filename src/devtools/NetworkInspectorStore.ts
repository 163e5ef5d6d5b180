import { computed, signal } from '@preact/signals';
import type { ApiClient } from '../backend/ApiClient';
import type { CallEnd, RequestRecorder } from '../backend/RequestRecorder';

export interface RecordedRequest {
  readonly id: number;
  readonly host: string;
  readonly method: string;
  /** Without its query, which may hold secrets; neither headers nor bodies are recorded. */
  readonly url: string;
  readonly state: 'PENDING' | CallEnd['state'];
  readonly statusCode: number;
  readonly message: string;
  readonly startedAt: Date;
  readonly endedAt?: Date;
}

/** Keeps what goes over the network while a developer has it recorded. */
export class NetworkInspectorStore implements RequestRecorder {
  readonly isRecording = signal(false);
  /** The newest first. */
  readonly records = signal<readonly RecordedRequest[]>([]);
  readonly hosts = computed(() => [...new Set(this.records.value.map(({ host }) => host))]);
  #lastId = 0;

  constructor(private readonly api: Pick<ApiClient, 'recorder'>) {}

  record(isOn: boolean): void {
    this.isRecording.value = isOn;
    this.api.recorder = isOn ? this : undefined;
  }

  recordRequest(method: string, url: string): (end: CallEnd) => void {
    const id = ++this.#lastId;
    const host = /^\w+:\/\/([^/]+)/.exec(url)?.[1] ?? '';
    const started = { id, host, method, url, startedAt: new Date() };
    this.records.value = [
      { ...started, state: 'PENDING', statusCode: -1, message: '' },
      ...this.records.value,
    ];
    return (end) => this.#finishRequest(id, end);
  }

  recordsOf(host: string): readonly RecordedRequest[] {
    return this.records.value.filter((record) => record.host === host);
  }

  #finishRequest(id: number, { state, status, message = '' }: CallEnd): void {
    const end = { state, statusCode: status, message, endedAt: new Date() };
    this.records.value = this.records.value.map((record) =>
      record.id === id ? { ...record, ...end } : record,
    );
  }
}
