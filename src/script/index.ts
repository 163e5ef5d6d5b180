import { registerPureBuiltins } from './builtins/registerPureBuiltins';

export { registerBuiltin } from './builtins/sharedBuiltins';
export { decodeBase64, encodeBase64 } from './codecs/base64';
export { readJson } from './codecs/readJson';
export { writeJson } from './codecs/writeJson';
export { parseDateOrNull } from './dates/parseDateOrNull';
export {
  createInterpreter,
  createInterpreterFrom,
  createSubInterpreter,
  defineNative,
  endService,
  forkAsyncInterpreter,
  stopInterpreter,
  unregisterNative,
} from './evaluator/createInterpreter';
export { evalScript, runScript, type ScriptVariables } from './evaluator/evalScript';
export type {
  AsyncScriptInterpreter,
  CallerScope,
  Interpreter,
  ScriptInterpreter,
  ScriptNative,
} from './evaluator/Interpreter';
export {
  type InterpreterPair,
  isSkippedScriptText,
  runScriptSafely,
  runScriptSafelyAsync,
  runWidgetScript,
} from './evaluator/runScriptSafely';
export { evaluateNodeList, visitNode } from './evaluator/visitNode';
export { nodeText } from './parser/nodeText';
export { parseScriptCached } from './parser/parseScriptCached';
export { matchesPattern } from './patterns/replaceMatches';
export { EndlessScriptError, StoppedScriptError } from './RunBudget';
export { ScriptError } from './ScriptError';
export { connectScriptHost, type ScriptCritic, type ScriptHost } from './scriptHost';
export { fromScript, toScript } from './values/hostValues';
export { isEqual } from './values/isEqual';
export { isTruthy } from './values/isTruthy';
export { isNumber, numberOf as scriptNumber, real, type ScriptNumber } from './values/numbers';
export { textOf as scriptText } from './values/textOf';

registerPureBuiltins();
