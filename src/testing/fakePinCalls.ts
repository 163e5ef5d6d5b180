import type { ApiClient } from '../backend/ApiClient';

type Answer = (path: string, body: unknown, options?: object) => Promise<unknown>;

/** For tests: the `ApiClient`'s calls that carry a PIN, which comes as "~2468", and those that go out once. */
export function fakePinCalls(answer: Answer): Pick<ApiClient, 'postWithPin' | 'getWithPin' | 'postOnce'> {
  const scramble = (pin: string) => `~${pin}`;
  return {
    postWithPin: (path, makeBody, options) => answer(path, makeBody(scramble), options),
    getWithPin: (path, makeQuery) => answer(path, undefined, { query: makeQuery(scramble) }),
    postOnce: async (makeCall, read) => {
      const { path, body } = makeCall(scramble);
      const text = JSON.stringify(await answer(path, body));
      return read({ status: 200, contentType: null, data: new TextEncoder().encode(text) });
    },
  };
}
