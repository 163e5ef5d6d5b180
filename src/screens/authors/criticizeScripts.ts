import { connectScriptHost, isSkippedScriptText, parseScriptCached, type ScriptCritic } from '../../script';
import type { MiniServiceRecord } from '../services/MiniServiceRecord';
import { onPublished } from '../services/onPublished';
import { findForeignNames } from './findForeignNames';
import { findLostNames, isPart } from './findLostNames';
import { startTelling, tellAnew, tellAuthor } from './tellAuthor';
import { type PageText, textsIn } from './textsIn';

/** By the codes of the pages; the newest is the last. */
const texts = new Map<string, readonly PageText[]>();
/** The script that a part belongs to. */
const scripts = new WeakMap<object, string>();
/** An error that ends a run passes through all that lies around its cause. */
const known = new WeakSet<object>();
/** Calls whose value nobody reads. */
const alone = new WeakSet<object>();
/** Names that the page or the app has to set. */
const foreign = new WeakSet<object>();

/** Tells the authors of published pages what fails in their scripts: the page, the line, and why. */
export function criticizeScripts(): void {
  startTelling();
  onPublished(tellAnew);
  connectScriptHost({ critic });
}

/** For a key without a text. */
export function tellOfKey(key: string): void {
  tellAuthor(placeOf(key), `there is no text "${key}"`);
}

/** So that scripts are found in it. All of them are read at once: some would run only after many taps. */
export function notePage(page: MiniServiceRecord): void {
  const own = textsIn(page);
  texts.delete(page.code);
  texts.set(page.code, own);
  for (const { attribute, text } of own) {
    const isComputed = text.trim().startsWith('${');
    if (!isComputed && (!SCRIPTS.test(attribute) || isSkippedScriptText(text))) continue;
    try {
      parseScriptCached(isComputed ? text.trim().slice(2, -1) : text, false);
    } catch {
      // The critic has told of it.
    }
  }
}

/** The attributes that hold them. */
const SCRIPTS =
  /^(init|on[A-Z]\w*|click_event|recognizer|loader|initiator|updater|when|disableIf|focus|expr)$/;

/** What people write who know other languages. */
const HINTS = new Map([
  ['}', '; the last statement before it may lack its ";"'],
  ['?', '; write "if (a) b else c"'],
  ['.', "; write map['key']"],
  ['=', '; there is no "===" and no "+="'],
  ['else', '; write it on the line on which the first part ends'],
]);

interface Position {
  line: number;
  column: number;
}

const critic: ScriptCritic = {
  read(text, program) {
    noteParts(program, text);
    noteAlone(program);
    tellOfOpenText(text);
    for (const part of findForeignNames(program)) foreign.add(part);
    for (const part of findLostNames(program)) {
      const { name } = part;
      // Pages know what their first script has named.
      const isOfPage = allTexts().some(({ attribute, text }) => attribute === 'init' && text.includes(name));
      if (!isOfPage) tellOfScript(text, part, `"${name}" ends with the { } that names it; name it before`);
    }
  },

  refused(text, error) {
    if (tellOfOpenText(text)) return;
    const [, sign, line = 1, column = 1] = /\[(.*)\] at (\d+), (\d+)/s.exec(String(error)) ?? [];
    const what = sign?.trim() ? `"${sign}"` : `the end of the ${sign ? 'line' : 'script'}`;
    const reason = sign === undefined ? error : `${what} can't stand here${HINTS.get(sign) ?? ''}`;
    tellOfScript(text, { line: Number(line), column: Number(column) }, reason);
  },

  failed(part, error) {
    const { callee, ...position } = part as Position & { callee?: { name: string } };
    if (error instanceof Error) {
      if (known.has(error) || error.name === 'StoppedScriptError') return;
      known.add(error);
      const reason = error.message.replace(/Operation (.+) not allowed.*/, '"$1" takes numbers only');
      tellOfScript(scripts.get(part), position, callee ? `${callee.name} has failed: ${reason}` : reason);
    } else if (callee && !comesWithElement(callee.name)) {
      tellOfScript(scripts.get(part), position, `there is no function "${callee.name}"`);
    }
  },

  notAwaited(part) {
    const text = scripts.get(part);
    const { attribute = '' } = findScript(text) ?? {};
    // Those of events may open a page and go on.
    if (/^(init|on[A-Z]\w*)$/.test(attribute) && alone.has(part)) return;
    const name = 'callee' in part ? part.callee.name : part.name;
    tellOfScript(
      text,
      part,
      `"${name}" takes its time, and this script can't wait for it: it gives null here`,
    );
  },

  missed(part) {
    if (foreign.has(part)) tellOfScript(scripts.get(part), part, `nothing has set "${part.name}"`);
  },
};

/** Comments, texts with their second quote, and all that lies between them. */
const CLOSED = /(?:#\*[\s\S]*?(?:\*#|$)|#.*|(["'])(?:\\[\s\S]|(?!\1)[^\\])*\1|[^"'#])*/y;

/** It takes in all that follows. Tells whether there is one. */
function tellOfOpenText(text: string): boolean {
  CLOSED.lastIndex = 0;
  const before = CLOSED.exec(text)![0];
  if (before.length === text.length) return false;
  const lines = before.split('\n');
  const position = { line: lines.length, column: lines.at(-1)!.length + 1 };
  tellOfScript(text, position, 'a text that begins here has no second quote');
  return true;
}

function noteParts(part: object, text: string): void {
  scripts.set(part, text);
  if (isPart(part) && part.kind === 'if' && isPart(part.condition) && part.condition.kind === 'assign')
    tellOfScript(text, part.condition, '"=" sets a name; write "==" to compare');
  for (const inner of Object.values(part).flat()) {
    if (typeof inner === 'object' && inner !== null) noteParts(inner, text);
  }
}

function noteAlone(part: unknown): void {
  if (!isPart(part)) return;
  if (part.kind === 'call') alone.add(part);
  const { statements = [], then, otherwise, body } = part;
  for (const inner of [statements, then, otherwise, body].flat()) noteAlone(inner);
}

function tellOfScript(text = '', { line, column }: Position, problem: unknown): void {
  const source = text.split('\n')[line - 1] ?? '';
  // Some scripts are one long line.
  const start = source.length > 100 ? Math.max(0, column - 20) : 0;
  tellAuthor(`${placeOf(text)}, line ${line}`, problem, source.slice(start).trim());
}

const allTexts = () => [...texts.values()].reverse().flat();

/** A script may hold others as texts, such as the condition of a filter. */
function findScript(script = ''): PageText | undefined {
  const all = allTexts();
  const isWhole = ({ text }: PageText) => text.trim().replace(/^\$\{(.*)\}$/s, '$1') === script;
  return all.find(isWhole) ?? all.find(({ text }) => text.includes(script));
}

function placeOf(script: string): string {
  const found = findScript(script);
  return found ? `${found.place}.${found.attribute}` : 'A script';
}

/** Fields, forms and parts of a page bring functions along for as long as they are on it. */
function comesWithElement(name: string): boolean {
  const names = allTexts().flatMap(({ attribute, text }) =>
    /^(name|id)$/.test(attribute) ? text.replace(/\s+/g, '') : [],
  );
  const [, own = name] = /^(?:form_(?:is_valid_|set_|focus_|unfocus_)?|frag_)(.*)$/.exec(name) ?? [];
  return names.some((each) => own === each || own.startsWith(`${each}_`));
}
