import { keepLine } from './keepLine';

interface PushCredentials {
  /** By which the service knows the customer. */
  user: string;
  /** The operator's back end hands it out, for this customer's messages only. */
  key: string;
  language: string;
}

const TIMEOUT_MS = 20_000;

/** The road to the push service, which keeps a customer's messages and tells of new ones while the app runs. */
export class PushHost {
  constructor(
    private readonly address: string,
    private readonly credentials: PushCredentials,
  ) {}

  /** Fails on any answer but 200. */
  async ask(method: 'GET' | 'POST' | 'DELETE', path: string, news?: object): Promise<unknown> {
    const response = await this.#call(path, { method, body: news && JSON.stringify(news) });
    if (!response.ok) throw new Error(`The push service answered ${response.status}`);
    return response.json();
  }

  /** Also while the app is being closed. */
  tell(path: string, news: object): Promise<Response> {
    return this.#call(path, { method: 'POST', body: JSON.stringify(news), keepalive: true });
  }

  /** Returns what ends it. */
  listen(onNews: (news: unknown) => void): () => void {
    const address = this.address.replace(/^http/, 'ws');
    return keepLine(`${address}/live`, JSON.stringify(this.credentials), (text) => onNews(JSON.parse(text)));
  }

  #call(path: string, request: RequestInit): Promise<Response> {
    const { user, key, language } = this.credentials;
    return fetch(`${this.address}/${path}`, {
      ...request,
      headers: {
        'push-user': user,
        'push-key': key,
        'accept-language': language,
        ...(request.body && { 'content-type': 'application/json' }),
      },
      cache: 'no-store',
      signal: AbortSignal.timeout(TIMEOUT_MS),
    });
  }
}
