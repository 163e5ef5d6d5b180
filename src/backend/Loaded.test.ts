import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { StoreData } from '../core/StoreData';
import { setTexts } from '../core/translations/translate';
import { lateAnswer } from '../testing/lateAnswer';
import { signedInStore } from '../testing/signedInStore';
import { ApiError } from './ApiError';
import { Loaded } from './Loaded';
import { LoadedPages } from './LoadedPages';
import { Remembered } from './Remembered';

setTexts({ ERROR_WITH_EMOJI: 'Réessayez' });

function stateOf({ value, isLoading, problem }: Loaded<unknown>) {
  return [value, isLoading, problem];
}

describe('Loaded', () => {
  it('tells whether it is on its way, here or failed, and keeps what it has', async () => {
    const fetch = vi.fn(async () => ['a']);
    const list = new Loaded(fetch);
    fetch.mockRejectedValueOnce(new ApiError('Pas de réponse.', 0));
    const first = list.load();
    expect(stateOf(list)).toEqual([undefined, true, undefined]);
    await first;
    expect(stateOf(list)).toEqual([undefined, false, 'Pas de réponse.']);
    await list.load();
    expect(stateOf(list)).toEqual([['a'], false, undefined]);
    fetch.mockRejectedValueOnce(new TypeError('x is undefined'));
    await list.load();
    expect(stateOf(list)).toEqual([['a'], false, 'Réessayez']);
  });

  it('drops an answer, or a failure, that comes too late', async () => {
    const answers = [lateAnswer<string>(), lateAnswer<string>(), lateAnswer<string>()];
    let asked = 0;
    const list = new Loaded(() => answers[asked++]!.answer);
    const [first, second] = [list.load(), list.load()];
    answers[1]!.send('new');
    await second;
    answers[0]!.send('old');
    await first;
    expect(stateOf(list)).toEqual(['new', false, undefined]);

    const third = list.load();
    list.hold('changed meanwhile');
    answers[2]!.send('new');
    await third;
    expect(stateOf(list)).toEqual(['changed meanwhile', false, undefined]);
  });
});

describe('LoadedPages', () => {
  it('adds a page at a time until the last one, and asks again for one that failed', async () => {
    const pages = [[1, 2], [3, 4], [5]];
    const fetchPage = vi.fn(async (page: number) => ({ rows: pages[page]!, isLast: page === 2 }));
    const list = new LoadedPages(fetchPage);
    await list.loadMore();
    expect(fetchPage).not.toHaveBeenCalled();
    await list.load();
    fetchPage.mockRejectedValueOnce(new Error('offline'));
    await list.loadMore();
    expect(stateOf(list)).toEqual([[1, 2], false, 'Réessayez']);
    fetchPage.mockRejectedValueOnce(new Error('offline'));
    await list.tryAgain();
    expect([list.value, fetchPage.mock.lastCall]).toEqual([[1, 2], [1]]);
    await Promise.all([list.loadMore(), list.loadMore()]);
    expect(list.value).toEqual([1, 2, 3, 4]);
    await list.loadMore();
    expect([list.value, list.hasMore]).toEqual([[1, 2, 3, 4, 5], false]);
    await list.load();
    expect([list.value, list.hasMore]).toEqual([[1, 2], true]);
  });

  it('takes in what is new at the top while the customer reads further down', async () => {
    let rows = [5, 4, 3, 2, 1];
    const list = new LoadedPages(async (page) => ({ rows: rows.slice(page * 2).slice(0, 2), isLast: false }));
    const seen = async () => {
      await list.loadNews((row) => row);
      return list.value;
    };
    await list.load();
    await list.loadMore();
    expect(list.value).toEqual([5, 4, 3, 2]);
    rows = [6, ...rows];
    expect(await seen()).toEqual([6, 5, 4, 3, 2]);
    rows = [6, 4, 3, 2, 1];
    expect(await seen()).toEqual([6, 4, 3, 2]);
    rows = [9, 8, 7, ...rows];
    expect(await seen()).toEqual([9, 8]);
  });
});

describe('Remembered', () => {
  let storeData: StoreData;

  beforeEach(async () => {
    storeData = await signedInStore();
  });

  function open(answer: unknown) {
    const read = (given: unknown) => {
      if (typeof given === 'string') return given.toUpperCase();
      throw new TypeError('No text');
    };
    const fetch = async () => {
      if (answer instanceof Error) throw answer;
      return answer;
    };
    return new Remembered({ fetch, read, storedAs: 'word' }, storeData);
  }

  it('shows the last visit’s answer at once and lets nothing move while the customer looks', async () => {
    const first = open('a');
    expect(first.value).toBeUndefined();
    await first.load();
    expect(first.value).toBe('A');

    const second = open('b');
    expect(second.value).toBe('A');
    await second.load();
    expect(stateOf(second)).toEqual(['A', false, undefined]);
    expect(open('').value).toBe('B');
    void second.load();
    expect(second.value).toBe('B');

    const third = open('c');
    await third.load({ showNow: true });
    expect(third.value).toBe('C');
  });

  it('keeps what it has when nothing readable comes, and shows what comes after a failure', async () => {
    const failing = open(new Error('offline'));
    await failing.load();
    expect(stateOf(failing)).toEqual([undefined, false, 'Réessayez']);
    await storeData.keepForCustomer({ word: 'a' });
    const odd = open({ message: 'no text' });
    await odd.load({ showNow: true });
    expect(odd.value).toBe('A');
    await storeData.keepForCustomer({ word: ['from an earlier release'] });
    const later = open('b');
    await later.load();
    expect(later.value).toBe('B');
  });
});
