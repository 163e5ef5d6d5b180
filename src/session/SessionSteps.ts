type Step = () => unknown;

/** What the rooms above do when a session starts and ends. `app/` puts the lists together; a failing step stops nothing. */
export class SessionSteps {
  constructor(
    /** Loads what home will show: wallets, stories, themes. */
    readonly afterLogin: readonly Step[] = [],
    /** Leaves nothing of the customer in memory, such as balances. */
    readonly atLogout: readonly Step[] = [],
  ) {}
}
