import {
  type AsyncScriptInterpreter,
  createInterpreter,
  createInterpreterFrom,
  createSubInterpreter,
  defineNative,
  type InterpreterPair,
  runScriptSafely,
  type ScriptInterpreter,
  stopInterpreter,
} from '../../script';
import { notePage } from '../authors/criticizeScripts';
import type { MiniServiceRecord, Translations } from '../services/MiniServiceRecord';
import { type Ground, layGround } from './Ground';
import { globalValues } from './globalValues';
import { innerNatives, outerNatives, textTables } from './pageNatives';
import type { ScriptForm } from './ScriptForm';
import { ScriptStateStore } from './ScriptStateStore';
import { Settling } from './Settling';
import type { TextTables } from './translateText';

/** What all scripts of a page share. */
export interface PageData {
  readonly page: MiniServiceRecord;
  readonly state: ScriptStateStore;
  readonly forms: Map<string, ScriptForm>;
  readonly extra: Map<unknown, unknown>;
  /** What the page was opened with. */
  readonly input: Map<unknown, unknown>;
  /** What it hands back when it closes. */
  readonly output: Map<unknown, unknown>;
  /** The texts that all pages have in common. */
  readonly sharedTexts: () => Translations;
  readonly settling: Settling;
  /** Where the page lies on the app's stack. */
  readonly ground?: Ground;
}

export function makePageData(
  page: MiniServiceRecord,
  {
    state = new ScriptStateStore(),
    settling = new Settling(state),
    input = new Map(),
    output = new Map(),
    ...more
  }: Partial<PageData> = {},
): PageData {
  const own = { page, state, settling, input, output, forms: new Map(), extra: new Map() };
  return { sharedTexts: () => ({}), ...more, ...own };
}

/** The scripts of a page, or of one item of its lists: they share the page's data and have variables of their own. */
export class ScriptContext implements InterpreterPair {
  private constructor(
    readonly data: PageData,
    readonly interpreter: ScriptInterpreter,
    /** As the page's start-up script has left it. Never changed, so that each item can start from it. */
    private readonly origin: ScriptInterpreter,
  ) {}

  /** A new one for each script that runs: what one of them pays is no business of the others. */
  get asyncInterpreter(): AsyncScriptInterpreter {
    return createSubInterpreter(this.interpreter);
  }

  /** Runs the page's start-up script, once for all of its contexts. */
  static forPage(data: PageData): ScriptContext {
    if (import.meta.env.DEV) notePage(data.page);
    const origin = createInterpreter();
    if (data.ground) layGround(origin, data.ground);
    for (const [name, native] of innerNatives(data)) defineNative(origin, name, native);
    const { input, output, state, extra } = data;
    const known = { INPUT: input, OUTPUT: output, STATES: state, GLOBAL: globalValues, THIS: extra };
    for (const [name, value] of Object.entries(known)) origin.variables.set(name, value);
    runScriptSafely(data.page.init, { interpreter: origin, asyncInterpreter: createSubInterpreter(origin) });
    for (const [name, native] of outerNatives(data)) defineNative(origin, name, native);
    return new ScriptContext(data, createInterpreterFrom(origin), origin);
  }

  /** For an item of a list, or whatever else must not write into the page's variables. */
  inner(variables: Readonly<Record<string, unknown>> = {}): ScriptContext {
    const interpreter = createInterpreterFrom(this.origin);
    for (const [name, value] of Object.entries(variables)) interpreter.variables.set(name, value);
    return new ScriptContext(this.data, interpreter, this.origin);
  }

  get texts(): TextTables {
    return textTables(this.data);
  }

  /** When the page closes. */
  dispose(): void {
    stopInterpreter(this.interpreter);
  }
}
