/** Where the app's customers live and travel. Most browsers only say "GMT+2". */
const NAMES: Readonly<Record<string, string>> = {
  'Africa/Bamako': 'GMT',
  'Africa/Gaborone': 'CAT',
  'Africa/Harare': 'CAT',
  'Africa/Johannesburg': 'SAST',
  'Africa/Lagos': 'WAT',
  'Africa/Lusaka': 'CAT',
  'Africa/Maputo': 'CAT',
  'Africa/Nairobi': 'EAT',
  'Africa/Windhoek': 'CAT',
};

/** The phone's time zone in a few letters, such as "CAT". */
export function timeZoneName(): string {
  const format = new Intl.DateTimeFormat('en-GB', { timeZoneName: 'short' });
  const name = format.formatToParts().find(({ type }) => type === 'timeZoneName')?.value;
  return NAMES[format.resolvedOptions().timeZone] ?? name ?? 'UTC';
}
