const TURNS = 8;
const SHORTEST_SPIN_S = 10;
const LONGEST_SPIN_S = 19;

/** Turns the wheel until a part of it is at the top. For those who want less motion it is there at once. */
export async function spinWheel(wheel: SVGElement, part: number, parts: number): Promise<void> {
  const from = (Number.parseFloat(wheel.style.rotate) || 0) % 360;
  const to = 360 * TURNS - ((part + 0.5) * 360) / parts;
  const seconds = SHORTEST_SPIN_S + Math.round(Math.random() * (LONGEST_SPIN_S - SHORTEST_SPIN_S));
  const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
  wheel.style.rotate = `${to}deg`;
  await wheel.animate(
    { rotate: [`${from}deg`, `${to}deg`] },
    { duration: isCalm ? 1 : seconds * 1000, easing: 'cubic-bezier(.15, .65, .2, 1)' },
  ).finished;
}
