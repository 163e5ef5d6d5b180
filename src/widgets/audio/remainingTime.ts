/** "42s", and from a minute on "1:15". */
export function remainingTime(seconds: number): string {
  const whole = Math.floor(seconds);
  return whole < 60 ? `${whole}s` : `${Math.floor(whole / 60)}:${whole % 60}`;
}
