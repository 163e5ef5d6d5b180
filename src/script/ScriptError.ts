/** What a script is refused for: a text that does not parse, or an operation that its values do not allow. */
export class ScriptError extends Error {
  override name = 'ScriptError';
}
