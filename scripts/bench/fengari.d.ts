/** The few functions of the Lua interpreter that the bench calls. */
declare module 'fengari' {
  type State = object;
  export const lauxlib: {
    luaL_newstate(): State;
    luaL_loadstring(state: State, source: Uint8Array): number;
  };
  export const lua: {
    lua_call(state: State, args: number, results: number): void;
    lua_pop(state: State, count: number): void;
  };
  export function to_luastring(text: string): Uint8Array;
}
