/*
 * Drives a `PayeeChoice` without its page: text goes in by the field, a link, a favourite or a
 * scan, and `take()` or the signals show what would be paid. The back end is a `check` function
 * that each case supplies, so its answer can be late, refused, failing or a redirect. Navigation
 * is mocked and shared by the cases, and `isStillThere` stands for whether the customer is still
 * on the page.
 */
import { describe, expect, test, vi } from 'vitest';
import { offerUpdate } from '../../catalogue/refusals';
import { openRoute, rememberPage } from '../../core/navigation/navigation';
import { pause } from '../../core/values/pause';
import type { Payee } from './Payee';
import { PayeeChoice, type PayeeRules } from './PayeeChoice';

vi.mock('../../catalogue/refusals', () => ({ offerUpdate: vi.fn() }));
const isStillThere = vi.fn(() => true);
// Vitest lifts this above the imports, so the factory runs before `isStillThere` exists. It is
// read only inside the inner function, once a page is remembered.
vi.mock('../../core/navigation/navigation', () => ({
  openRoute: vi.fn(),
  rememberPage: vi.fn(() => isStillThere),
}));
// With neither name nor `agentCode` in the answer, `takeScan` goes on to ask `check`.
vi.mock('./resolveQr', () => ({ resolveQr: async () => ({ code: '246810' }) }));
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

// Up to 8 digits are paid: "26712345" keeps its 267, because it is taken for a whole number, while
// ten digits stay visible and are refused rather than cut.
test.each([
  ['71900200', '71-90-02-00', '71900200'],
  ['+267 71 90 02 00', '71-90-02-00', '71900200'],
  ['0026771900200', '71-90-02-00', '71900200'],
  ['26712345', '26-71-23-45', '26712345'],
  ['01 23 45', '01-23-45', '012345'],
  ['7190020055', '71-90-02-0055', undefined],
  ['+233 20 123 4567', '23-32-01-234567', undefined],
])('"%s" in the field shows as %s and pays %s', async (pasted, shown, paid) => {
  const choice = new PayeeChoice({ qrType: 'CASHOUT', mask: () => '00-00-00-00', onChange: () => {} });
  choice.text.value = choice.edit({ text: '', caret: 0 }, { text: pasted, caret: pasted.length }).text;
  choice.type();
  expect([choice.text.value, (await choice.take())?.code]).toEqual([shown, paid]);
  expect(choice.problem.value).toBe(paid ? undefined : 'PAYEE.TOO_LONG');
  // What is linked or kept is whole, however short the mask is.
  for (const give of [() => choice.enter(pasted), () => choice.pick({ key: 'K', value: pasted, name: '' })]) {
    // Both ways clear the typed mark, so the length limit doesn't apply and even the ten digits
    // are paid.
    give();
    expect((await choice.take())?.code).toBe(shown.replaceAll('-', ''));
  }
});

describe('a code that is asked about', () => {
  const choiceWith = (check: PayeeRules['check']) =>
    new PayeeChoice({ qrType: 'MERCHANT', mask: () => '00-00-00', check, onChange: () => {} });

  test('is paid without an answer, which then leads nowhere any more', async () => {
    vi.useFakeTimers();
    let answer = (_payee: Payee) => {};
    const choice = choiceWith(
      () =>
        new Promise((resolve) => {
          answer = resolve;
        }),
    );
    choice.enter('246810');
    // Joins the question that `enter` has already asked. After 4000 ms `take` gives up on it and
    // raises the question number, so the redirect below counts as outdated.
    const taken = choice.take();
    await vi.advanceTimersByTimeAsync(4000).finally(() => vi.useRealTimers());
    answer({ code: '246810', redirect: '/zmy/travel/' });
    expect(await taken).toEqual({ code: '246810' });
    expect(openRoute).not.toHaveBeenCalled();
  });

  test('is asked about after a scan only for whoever is still there to be led to a shop’s own page', async () => {
    const choice = choiceWith(async (code) => ({ code, redirect: '/zmy/travel/' }));
    // Only the scan's own `rememberPage` gets this answer. A check started by mistake would find
    // the customer present and open the page.
    vi.mocked(rememberPage).mockReturnValueOnce(() => false);
    await choice.takeScan('QR');
    await pause(0);
    expect([choice.code.value, vi.mocked(openRoute).mock.calls]).toEqual(['246810', []]);
  });

  // The mask has room for 6 digits, but the limit is the larger of that and 8. A failed check
  // counts as payable here.
  test('may be a trader’s phone number, which is longer than a shop’s code, also where nobody can check it', async () => {
    const choice = choiceWith(() => Promise.reject(new Error('offline')));
    choice.text.value = '71-00-0003';
    choice.type();
    expect([choice.problem.value, await choice.take()]).toEqual([undefined, { code: '71000003' }]);
  });

  test('opens a shop’s own page once the field is left, and not over a longer number that begins like it', async () => {
    const choice = choiceWith(async (code) => (code === '710000' ? { code, redirect: '/shop/' } : { code }));
    const type = (text: string) => {
      choice.text.value = text;
      choice.type();
      return pause(0);
    };
    // The sixth digit fills the mask and asks at once, but a redirect found while typing is only
    // dropped, so that a later check asks again.
    await type('71-00-00');
    expect(openRoute).not.toHaveBeenCalled();
    await type('71-00-0003');
    expect(await choice.take()).toMatchObject({ code: '71000003' });

    await type('71-00-00');
    // Whoever has gone to another page meanwhile stays there.
    isStillThere.mockReturnValueOnce(false);
    // Leaving the field asks anew. The single `false` is used up here, so the next check leads to
    // the shop.
    expect(await choice.check()).toBe(false);
    expect(openRoute).not.toHaveBeenCalled();
    expect(await choice.check()).toBe(false);
    expect(openRoute).toHaveBeenCalledExactlyOnceWith('/shop/');
  });

  test('is called wrong once the field is left, and not while a trader’s number may still become of it', async () => {
    const choice = choiceWith(async (code) => ({ code, isRefused: code !== '71000003' }));
    const type = (text: string) => {
      choice.text.value = text;
      choice.type();
      return pause(0);
    };
    // A refusal of 6 digits, fewer than a phone number's 8, is held back during typing; `check()`
    // ends the typing and asks again.
    await type('71-00-00');
    expect(choice.payee.value).toBeUndefined();
    await choice.check();
    expect(choice.payee.value?.isRefused).toBe(true);
    await type('71-00-0003');
    await choice.check();
    expect(choice.payee.value?.isRefused).toBe(false);
  });

  test('is paid on a page that only a newer app has', async () => {
    vi.mocked(openRoute).mockRejectedValue(new Error('No page answers to /zmy/travel/'));
    const choice = choiceWith(async (code) => ({ code, redirect: '/zmy/travel/' }));
    choice.enter('246810');
    expect(await choice.take()).toBeUndefined();
    // `take` doesn't wait for the page to open, so the offer comes later. It comes once, because
    // `enter` and `take` share one check.
    await vi.waitFor(() => expect(offerUpdate).toHaveBeenCalledOnce());
  });
});
