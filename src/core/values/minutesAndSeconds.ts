/** How long something still lasts: "1 min 15 s". */
export function minutesAndSeconds(seconds: number): string {
  const minutes = Math.floor(seconds / 60);
  const rest = `${Math.floor(seconds % 60)} s`;
  return minutes ? `${minutes} min ${rest}` : rest;
}
