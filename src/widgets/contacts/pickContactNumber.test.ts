import { beforeEach, expect, test, vi } from 'vitest';
import { contactData } from './ContactData';
import { corridorList } from './corridors';
import { pickContactNumber } from './pickContactNumber';
import { type IconListRow, showContactChoiceSheet } from './showContactChoiceSheet';

vi.mock('./showContactChoiceSheet', () => ({ showContactChoiceSheet: vi.fn() }));
const sheet = vi.mocked(showContactChoiceSheet);
beforeEach(() => {
  sheet.mockReset();
});

const ama = contactData({
  name: 'Ama Mensah',
  msisdn: '+233201234567',
  initial: '233',
  country: 'gh',
  phoneNumbers: [{ value: '+233201234567' }, { value: '+26771234567' }],
});

test.each([
  ['+26771234567', undefined, '71234567'],
  ['00267 71 23 45 67', '267', '71234567'],
  ['+233201234567', '233', '201234567'],
])('the only number %s is handed on at once, in national form', async (number, initial, msisdn) => {
  const picked = await pickContactNumber(contactData({ name: 'A', msisdn: number, initial }));
  expect(picked?.msisdn).toBe(msisdn);
  expect(sheet).not.toHaveBeenCalled();
});

test("a number chosen among several loses its own country's code, not that of the first number", async () => {
  sheet.mockImplementation(async (rows) => rows[1]);
  expect(await pickContactNumber(ama, corridorList())).toMatchObject({
    msisdn: '71234567',
    initial: '267',
    country: 'bw',
    countryName: 'Botswana',
  });
  const rows = sheet.mock.calls[0]?.[0] as IconListRow[];
  expect(rows.map(({ label, owner }) => [label, owner])).toEqual([
    ['+233\u00a0201\u00a023\u00a045\u00a067', 'Ama Mensah'],
    ['71\u00a023\u00a045\u00a067', 'Ama Mensah'],
  ]);
});

test('nothing is picked when the customer leaves the choice open, or from a contact without numbers', async () => {
  sheet.mockResolvedValue(undefined);
  expect(await pickContactNumber(ama)).toBeUndefined();
  expect(await pickContactNumber({ ...ama, phoneNumbers: [] })).toBeUndefined();
});
