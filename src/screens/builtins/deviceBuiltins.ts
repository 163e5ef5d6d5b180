import { type Opening, openAnyApp, openOutside } from '../../platform/openOutside';
import { type ScriptNative, scriptText } from '../../script';
import { inFront } from '../scripts/inFront';

/** A blank becomes "%20": mail and message apps would show a "+". */
const query = (name: string, value: unknown) => `${name}=${encodeURIComponent(scriptText(value))}`;

/** A number or an address. Not every program reads its signs back. */
const receiver = (given: unknown) =>
  encodeURIComponent(scriptText(given)).replaceAll('%2B', '+').replaceAll('%40', '@');

/** Hands the address that a call stands for to the phone, and tells whether it was opened. */
const opening = (
  count: number,
  addressOf: (...args: unknown[]) => string,
  open: (address: string) => Promise<Opening> = openOutside,
): ScriptNative =>
  inFront(async (args) => args.length >= count && (await open(addressOf(...args))) === 'opened');

/** What the phone does with an address. */
export const deviceBuiltins: Readonly<Record<string, ScriptNative>> = {
  openUrl: opening(1, (address) => scriptText(address), openAnyApp),
  phoneCall: opening(1, (number) => `tel:${receiver(number)}`),
  sendSMS: opening(2, (number, body) => `sms:${receiver(number)}?${query('body', body)}`),
  sendMail: opening(2, (address, subject) => `mailto:${receiver(address)}?${query('subject', subject)}`),
};
