// @vitest-environment happy-dom

import { render } from 'preact';
import { beforeEach, expect, test, vi } from 'vitest';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { AddressBook } from '../../platform/AddressBook';
import { deviceContact } from '../../platform/DeviceContact';
import { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { fakeVault } from '../../testing/fakeVault';
import { lateAnswer } from '../../testing/lateAnswer';
import { showAppDialog } from '../dialogs/showAppDialog';
import { FavoritesRepository } from '../favorites/FavoritesRepository';
import { showErrorToast } from '../toasts/showErrorToast';
import { ContactList } from './ContactList';

// The questions and toasts become bare spies: tests read from their calls what the customer was
// asked or told.
vi.mock('../dialogs/showAppDialog', () => ({ showAppDialog: vi.fn() }));
vi.mock('../toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));
vi.mock('../toasts/showSuccessToast', () => ({ showSuccessToast: vi.fn() }));
// Runs the work at once and hands back its promise, so that a failed deletion still reaches the
// store's own catch.
vi.mock('../wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
// The test DOM lays nothing out, so this observer accepts its calls and never reports that
// anything came into view.
vi.stubGlobal(
  'IntersectionObserver',
  class {
    observe() {}
    disconnect() {}
  },
);

const thabo = { key: 'K', value: '71000002', name: 'Thabo', extra: null };
const lesedi = { key: 'K', value: '71000003', name: 'Lesedi', extra: null };
/**
 * Written with the country's code and spaces on purpose: the list has to bring it to 71000009
 * before it can match "^7".
 */
const ama = deviceContact({ displayName: 'Ama', phones: [{ value: '+267 71 00 00 09' }] });

const api = { getJson: vi.fn(), deleteJson: vi.fn() };
const onSelect = vi.fn();
/**
 * The address book reads this variable only when contacts are shared, so a test may set it after
 * the setup has run.
 */
let shared: (typeof ama)[];

// Clearing the mocks forgets their calls but not what they were told to answer, so the two recent
// contacts are set again for each test. The stores in memory are new as well: no favourites or
// shared contacts pass from one test to the next.
beforeEach(async () => {
  vi.clearAllMocks();
  api.getJson.mockResolvedValue([thabo, lesedi]);
  shared = [];
  const storeData = new StoreData(new MemoryJsonStore(), new DeviceVault());
  await storeData.keepForCustomer({ msisdn: '71000001', userData: null });
  container
    .bind(AppConfig, () => new AppConfig({ baseUrl: '', apiUrl: '' }))
    .bind(StoreData, () => storeData)
    .bind(AddressBook, () => new AddressBook(new MemoryJsonStore(), fakeVault, async () => shared))
    .bind(FavoritesRepository, () => new FavoritesRepository(api as never, storeData));
});

/** Draws the list, and gives its sections as their titles with the numbers beneath. */
async function show(props: { searchText?: string; ownNumbers?: string[] } = {}) {
  // The first drawing happens before anything is awaited, so a caller that doesn't await this
  // function can already look at the page.
  document.body.innerHTML = '<div></div>';
  const page = document.body.firstElementChild as HTMLElement;
  render(<ContactList favoritesKey="K" numberPattern="^7" onSelect={onSelect} {...props} />, page);
  // The spinner stands only while people load without a search text. With one there is nothing to
  // wait for here, and such tests wait for their rows themselves.
  await vi.waitFor(() => expect(page.querySelector('[role=status][aria-label]')).toBeNull());
}
/**
 * The customer's own section has no heading, so its title is undefined. Numbers are grouped with
 * no-break spaces, which are taken out to compare plain digits.
 */
const sections = () =>
  [...document.querySelectorAll('section')].map((section) => [
    section.querySelector('h2')?.textContent,
    ...[...section.querySelectorAll('li')].map((row) => row.textContent.replaceAll('\u00a0', '')),
  ]);
/**
 * Looks at the text as drawn, no-break spaces included: find a row by its name or by a number as
 * typed, not by the plain digits of a stored one.
 */
const rowOf = (text: string) =>
  [...document.querySelectorAll('li')].find((row) => row.textContent?.includes(text)) as HTMLElement;

/** Slides a row by a part of its width, and lets it go. */
function slide(text: string, part: number): void {
  // Without layout a row has no width to measure the slide against, so it is given 300 pixels. A
  // part of -0.9 then moves the finger from 300 to 30, which is 270 pixels to the left.
  const row = rowOf(text).querySelector<HTMLElement>('div > div') as HTMLElement;
  Object.defineProperty(row, 'offsetWidth', { value: 300 });
  row.setPointerCapture = () => {};
  const send = (type: string, clientX: number) =>
    row.dispatchEvent(new PointerEvent(type, { clientX, bubbles: true }));
  send('pointerdown', 300);
  send('pointermove', 300 + part * 300);
  send('pointerup', 300 + part * 300);
}

// Goes through the outcomes of sharing in turn: it fails, it brings nobody, it brings only a
// number that doesn't fit, it brings Ama. The button has to survive the first three.
test('a phone without shared contacts offers to share them; they then serve every later list', async () => {
  await show({ ownNumbers: ['71000001'] });
  expect(sections()).toEqual([
    [undefined, 'BUY_FORFAIT_AND_DATA.MY_SELF71000001'],
    ['RECENT_CONTACTS', 'Thabo71000002', 'Lesedi71000003'],
  ]);
  /** A tap on a button that is still at work does nothing. */
  const shareUntil = (isSeen: () => boolean) =>
    vi.waitFor(() => {
      // Looks before it taps, so there is no further tap once the result is there. The error makes
      // waitFor try again.
      if (isSeen()) return;
      // The button for sharing is drawn after all rows, so it is the last one as long as no
      // contact of the phone is listed.
      [...document.querySelectorAll('button')].at(-1)?.click();
      throw new Error('Not yet');
    });
  // Toasts add up over the whole test, so each step waits for a key that no earlier step has
  // caused.
  const isTold = (key: string) => vi.mocked(showErrorToast).mock.calls.flat().includes(key);
  // Only the first call fails. The next tap reaches the real address book, which finds the list of
  // shared contacts still empty.
  vi.spyOn(container.get(AddressBook), 'shareContacts').mockRejectedValueOnce(new Error('No code'));
  await shareUntil(() => isTold('CONTACT_WRAPPER.IMPORT_FAILED'));
  await shareUntil(() => isTold('CONTACT_WRAPPER.NO_NUMBERS'));
  // In national form this is 31000009, which "^7" turns away: the address book holds somebody, yet
  // no row can be drawn.
  shared = [deviceContact({ displayName: 'Office', phones: [{ value: '+267 31 00 00 09' }] })];
  // Nobody can be chosen yet: the way to others stays.
  await shareUntil(() => document.body.textContent.includes('CONTACT_WRAPPER.NONE_FITS'));
  shared = [ama];
  await shareUntil(() => sections().at(-1)?.join() === 'YOUR_CONTACTS,Ama71000009');
  // A second list has a store of its own and shows Ama without a tap, since the address book has
  // kept her.
  await show();
  expect(sections().at(-1)).toEqual(['YOUR_CONTACTS', 'Ama71000009']);
});

test('nobody waits for other people to choose their own line', async () => {
  const { answer, send } = lateAnswer<object[]>();
  api.getJson.mockReturnValue(answer);
  // Not awaited: it would end only when the spinner is gone, and the favourites are held back
  // until they are sent below.
  const shown = show({ ownNumbers: ['71000001'] });
  expect(sections()).toEqual([[undefined, 'BUY_FORFAIT_AND_DATA.MY_SELF71000001']]);
  // The one button is the customer's own row. Sharing isn't offered before it is known whether
  // contacts are there.
  expect(document.querySelectorAll('button')).toHaveLength(1);
  send([thabo]);
  await shown;
  expect(sections().at(-1)).toEqual(['RECENT_CONTACTS', 'Thabo71000002']);
});

// The first line is called MY_SELF even though a favourite names it "Me", and it is left out of
// the recent ones. Maman has only a number of the customer's, so she leaves the phone's contacts;
// Papa, who has 71000006 besides, stays.
test('the customer’s lines stand there once, each under the name that it has here', async () => {
  const me = { ...thabo, value: '71000001', name: 'Me' };
  api.getJson.mockResolvedValue([me, thabo]);
  shared = [
    deviceContact({ displayName: 'Maman', phones: [{ value: '+267 71 00 00 04' }] }),
    deviceContact({ displayName: 'Papa', phones: [{ value: '71000005' }, { value: '71000006' }] }),
  ];
  await container.get(AddressBook).shareContacts();
  await show({ ownNumbers: ['71000001', '71000004', '71000005', '71000007'] });
  expect(sections()).toEqual([
    [
      undefined,
      'BUY_FORFAIT_AND_DATA.MY_SELF71000001',
      'Maman71000004',
      'Papa71000005',
      'CONTACT_WRAPPER.MY_OTHER_LINE71000007',
    ],
    ['RECENT_CONTACTS', 'Thabo71000002'],
    ['YOUR_CONTACTS', 'Papa71000005'],
  ]);
  // MY_OTHER_LINE is only what the row says. The page gets an empty name, so the label can't end
  // up as a beneficiary's name.
  rowOf('MY_OTHER_LINE').querySelector('button')?.click();
  await vi.waitFor(() => expect(onSelect).toHaveBeenCalled());
  expect(onSelect.mock.calls[0]?.[0]).toMatchObject({ msisdn: '71000007', name: '' });
});

test('a number that nobody has is offered as it was typed, without a flag, and handed on in national form', async () => {
  await show({ searchText: '00267 76-54-32-10' });
  await vi.waitFor(() => expect(sections()).toEqual([['NUMBER_SUGESSTION', '00267 76-54-32-10']]));
  // The contact does know its country, as the last check shows, but a typed row is drawn without
  // it.
  expect(document.querySelector('img')).toBeNull();
  rowOf('76-54').querySelector('button')?.click();
  await vi.waitFor(() => expect(onSelect).toHaveBeenCalled());
  expect(onSelect.mock.calls[0]?.[0]).toMatchObject({ msisdn: '76543210', initial: '267', country: 'bw' });
});

test('a name that nobody has is no number to choose: the phone’s contacts may know it', async () => {
  await show({ searchText: 'Boitumelo' });
  await vi.waitFor(() => expect(document.body.textContent).toContain('CONTACT_WRAPPER.NOBODY'));
  expect(sections()).toEqual([]);
  expect(document.querySelector('button')?.textContent).toContain('CONTACT_WRAPPER.IMPORT_CONTACTS');
});

// The columns are the case, the answer to the question, the error of the deletion, the rows left
// and the number of error toasts. A refusal is no error, so it shows none.
test.each([
  ['refused', false, undefined, ['Thabo71000002', 'Lesedi71000003'], 0],
  ['failed', true, new Error('no network'), ['Thabo71000002', 'Lesedi71000003'], 1],
  ['accepted', true, undefined, ['Lesedi71000003'], 0],
])(
  'a recent contact that was slid away is there again unless it is gone: %s',
  async (_name, confirmed, error, rows, toasts) => {
    const slidAway = () => document.querySelector('[style*=translate]');
    // Answers only once the row is seen out of its place; otherwise a row that never moved would
    // pass for one that came back.
    const question = vi.mocked(showAppDialog).mockImplementation(async () => {
      await vi.waitFor(() => expect(slidAway()).not.toBeNull());
      return confirmed;
    });
    // The answer is the list that remains, and the store shows just that. Were it called after a
    // refusal, Thabo would vanish and the case would fail.
    api.deleteJson.mockImplementation(async () => {
      if (error) throw error;
      return [lesedi];
    });
    await show();
    slide('Thabo', -0.9);
    // A refusal changes neither rows nor toasts, so without this wait its checks could pass before
    // the question is answered.
    await question.mock.results[0]?.value;
    await vi.waitFor(() => {
      expect(sections()).toEqual([['RECENT_CONTACTS', ...rows]]);
      expect(slidAway()).toBeNull();
      expect(showErrorToast).toHaveBeenCalledTimes(toasts);
    });
  },
);
