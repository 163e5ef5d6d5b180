import { Parser } from 'expr-eval';
import { lauxlib, lua, to_luastring } from 'fengari';
import { createInterpreter, evalScript } from '../../src/script';
import type { BenchRow } from './BenchRow';

const TRIES = 15;

const LOOP = `
  total = 0
  for i = 1 till 300000 {
    if (i % 3 == 0) { total = total + i * 2; } else { total = total - 1; }
  }
  total`;

const LUA_LOOP = `
  local total = 0
  for i = 1, 300000 do
    if i % 3 == 0 then total = total + i * 2 else total = total - 1 end
  end
  return total`;

const FEE = 'if (amount > 1000) amount * 0.02 + 5 else 10';
const PEER_FEE = 'amount > 1000 ? amount * 0.02 + 5 : 10';
const EVALUATIONS = 100_000;

/** The script language against peers that interpret the same program in the same run. */
export async function benchScript(): Promise<BenchRow[]> {
  return [
    compare('Script loop, 300,000 rounds', 'fengari', runLoop, luaLoop()),
    compare('Script fee expression, 100,000 times', 'expr-eval', runFees, peerFees()),
  ];
}

function runLoop(): void {
  evalScript(createInterpreter(), LOOP);
}

function luaLoop(): () => void {
  const state = lauxlib.luaL_newstate();
  return () => {
    lauxlib.luaL_loadstring(state, to_luastring(LUA_LOOP));
    lua.lua_call(state, 0, 1);
    lua.lua_pop(state, 1);
  };
}

function runFees(): void {
  const interpreter = createInterpreter();
  for (let amount = 0; amount < EVALUATIONS; amount++) evalScript(interpreter, FEE, { amount });
}

function peerFees(): () => void {
  const expression = Parser.parse(PEER_FEE);
  return () => {
    for (let amount = 0; amount < EVALUATIONS; amount++) expression.evaluate({ amount });
  };
}

function compare(name: string, peerName: string, ours: () => void, peers: () => void): BenchRow {
  const times = { ours: Number.POSITIVE_INFINITY, peers: Number.POSITIVE_INFINITY };
  // Turn about, so that whatever else the machine does troubles both alike.
  for (let round = 0; round < TRIES; round++) {
    times.ours = Math.min(times.ours, millisecondsOf(ours));
    times.peers = Math.min(times.peers, millisecondsOf(peers));
  }
  return {
    name,
    value: `${times.ours.toFixed(1)} ms`,
    budget: `${peerName}: ${times.peers.toFixed(1)} ms`,
    ok: times.ours <= times.peers,
  };
}

function millisecondsOf(work: () => void): number {
  const start = performance.now();
  work();
  return performance.now() - start;
}
