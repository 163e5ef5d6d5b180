/** "42s", and from a minute on "1:05". A sound may run a little longer than it says. */
export function remainingTime(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds));
  return whole < 60 ? `${whole}s` : `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`;
}
