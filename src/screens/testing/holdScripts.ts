import { registerBuiltin } from '../../script';

/** From now on scripts that call `wait()` go on when they are let, the oldest first. */
export function holdScripts() {
  const held: (() => void)[] = [];
  registerBuiltin('wait', () => new Promise<void>((resolve) => held.push(resolve)));
  return { held, letOneGo: () => held.shift()?.() };
}
