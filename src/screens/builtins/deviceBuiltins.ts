import { openAnyApp, openOutside } from '../../platform/openOutside';
import { type ScriptNative, textOf } from '../../script';

/** A blank becomes "%20": mail and message apps would show a "+". */
const query = (name: string, value: unknown) => `${name}=${encodeURIComponent(textOf(value))}`;

const phoneOf = (number: unknown) => encodeURIComponent(textOf(number)).replaceAll('%2B', '+');

/** What the phone does with an address. Each tells whether it was opened. */
export const deviceBuiltins: Readonly<Record<string, ScriptNative>> = {
  openUrl: ([address]) => address !== undefined && openAnyApp(textOf(address)),
  phoneCall: ([number]) => number !== undefined && openOutside(`tel:${phoneOf(number)}`),
  sendSMS: ([number, body]) =>
    body !== undefined && openOutside(`sms:${phoneOf(number)}?${query('body', body)}`),
  sendMail: ([address, subject]) =>
    subject !== undefined &&
    openOutside(`mailto:${encodeURIComponent(textOf(address))}?${query('subject', subject)}`),
};
