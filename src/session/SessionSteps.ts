/** What the rooms above load for home as soon as a line comes into use. `app/` puts the list together; a failing step stops nothing. */
export class SessionSteps {
  constructor(readonly atLineStart: readonly (() => unknown)[] = []) {}
}
