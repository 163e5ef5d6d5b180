/** How long something still lasts: "1 min 15 s". No line ends within it. */
export function minutesAndSeconds(seconds: number): string {
  const minutes = Math.floor(seconds / 60);
  const rest = `${Math.floor(seconds % 60)}\u00a0s`;
  return minutes ? `${minutes}\u00a0min\u00a0${rest}` : rest;
}
