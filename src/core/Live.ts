import type { LiveStateMap } from './LiveStateMap';

interface Holder {
  readonly liveState: LiveStateMap;
}

/**
 * Something that holds until the app is closed or the customer leaves the line. Whoever owns it declares it, once.
 * Published pages find it under its name, and may put anything there.
 */
export class Live<T> {
  constructor(
    readonly name: string,
    /** Makes sense of whatever is held; nothing is, at first. */
    private readonly read: (held: unknown) => T,
  ) {}

  /** As it is now. Whoever reads it while drawing is drawn again when it changes. */
  in({ liveState }: Holder): T {
    return this.read(liveState.getLiveValue(this.name));
  }

  set({ liveState }: Holder, value: T | null | undefined): void {
    liveState.setLiveValue(this.name, value);
  }

  /** Draws nobody again: for what is set in the middle of drawing, or whenever a page opens. */
  setQuietly({ liveState }: Holder, value: T | null | undefined): void {
    liveState.putLiveValue(this.name, value);
  }
}
