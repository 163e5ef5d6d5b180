import { textOf } from '../core/values/fieldReaders';
import { withoutMarkup } from '../core/values/withoutMarkup';

interface Refused {
  /** For which the app may have texts, the outermost first. */
  codes: readonly string[];
  /** The back end's own, if they are for customers. They may hold markup. */
  words?: string;
}

/** A message is all that follows: sentences hold colons, semicolons and "&#39;", too. */
const NAMED = /^\s*(?:CODE\s*:([^;]*)(?:;|$)|MESSAGE\s*:)/i;
/** "99033;", as the money platform writes, or "txnid:A1;". Whatever is for people has a blank: "Attention: closed". */
const UNNAMED = /^\s*(?:([A-Z\d]*[\d_][A-Z\d_]*)|(?:[A-Z_]+|[a-z_]+):[^\s;]+)\s*(?:;|$)/;
/** Behind the words. Those for customers have digits, "Your CODE:7788", and belong to them. */
const LATE_CODE = /(?:;\s*CODE\s*:\s*(\w+)|\bCODE:([A-Z_]+)\b).*$/s;
/** Of a program: "java.io.IOException". A date or a sum may stand first in a sentence. */
const TRACE = /^[[\]{}]|^[A-Za-z]\w*(\.\w+){2}|\w(Exception|Error)\b/;
/** Of a web server. */
const WEB_PAGE = /<(!doctype|html|head|body)\b/i;

/** Takes a refusal apart, in whichever form it comes: "CODE:SPENT;MESSAGE:…", "CODE:00359;…", a code alone, or a sentence. */
export function readRefusal(text: string, codes: readonly string[] = []): Refused {
  const [lead, code] = NAMED.exec(text) ?? UNNAMED.exec(text) ?? [];
  if (lead) return readRefusal(text.slice(lead.length), code ? [...codes, code.trim()] : codes);
  // Behind a code, "Closed" is a message.
  const isCode = (codes.length ? /^[A-Z\d_]+$/ : /^\w+$/).test(text);
  if (isCode) return { codes: [...codes, text.toUpperCase()] };

  const [, named, bare] = LATE_CODE.exec(text) ?? [];
  const late = named ?? bare;
  const words = text
    .replace(LATE_CODE, '')
    .replace(/\\([;:])/g, '$1')
    .trim();
  return { codes: late ? [...codes, late] : codes, words: isForCustomers(words) ? textOf(words) : undefined };
}

function isForCustomers(words: string): boolean {
  const isNone = [/^\S+:$/, TRACE, WEB_PAGE].some((each) => each.test(words));
  return !isNone && textOf(withoutMarkup(words)) !== undefined;
}
