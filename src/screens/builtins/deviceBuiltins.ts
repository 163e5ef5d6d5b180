import { openAnyApp, openOutside } from '../../platform/openOutside';
import { type ScriptNative, textOf } from '../../script';
import { inFront } from '../scripts/inFront';

/** A blank becomes "%20": mail and message apps would show a "+". */
const query = (name: string, value: unknown) => `${name}=${encodeURIComponent(textOf(value))}`;

/** A number or an address. Not every program reads its signs back. */
const receiver = (given: unknown) =>
  encodeURIComponent(textOf(given)).replaceAll('%2B', '+').replaceAll('%40', '@');

/** What the phone does with an address. Each tells whether it was opened. */
export const deviceBuiltins: Readonly<Record<string, ScriptNative>> = {
  openUrl: inFront(([address]) => address !== undefined && openAnyApp(textOf(address))),
  phoneCall: inFront(([number]) => number !== undefined && openOutside(`tel:${receiver(number)}`)),
  sendSMS: inFront(
    ([number, body]) => body !== undefined && openOutside(`sms:${receiver(number)}?${query('body', body)}`),
  ),
  sendMail: inFront(
    ([address, subject]) =>
      subject !== undefined && openOutside(`mailto:${receiver(address)}?${query('subject', subject)}`),
  ),
};
