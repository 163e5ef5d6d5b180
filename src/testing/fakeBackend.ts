import type { ApiClient, Query } from '../backend/ApiClient';
import { fakePinCalls } from './fakePinCalls';

interface Call {
  path: string;
  query?: Query;
  body?: unknown;
}

type Answers = Record<string, unknown>;

/** For tests: answers by path, from memory. An error is thrown, a function is asked; `answers` may change meanwhile. */
export function fakeBackend(answers: Answers) {
  const calls: Call[] = [];
  const answer = async (call: Call) => {
    calls.push(call);
    const given = answers[call.path];
    const value = typeof given === 'function' ? await given(call) : given;
    if (value instanceof Error) throw value;
    return value;
  };
  const api = {
    getJson: (path: string, options: { query?: Query } = {}) => answer({ path, ...options }),
    postJson: (path: string, body: unknown, options: { query?: Query } = {}) =>
      answer({ path, body, ...options }),
    openWayAhead: () => {},
    ...fakePinCalls((path, body, options) => answer({ path, body, ...options })),
  } as unknown as ApiClient;
  return { api, answers, calls };
}
