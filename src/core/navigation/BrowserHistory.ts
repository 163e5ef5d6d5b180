import { debugLog } from '../debugLog';
import { inTime } from '../values/inTime';
import { pause } from '../values/pause';
import { isRestingPlace } from './restingPlaces';

/** One step of the browser's history for each entry of the app's stack. */
export interface HistoryRow {
  id: number;
  address: string;
}

interface HistoryListener {
  /** The phone's back gesture, or the browser's back button. */
  back(): void;
  /** The browser moved to a step that was made before the page was last loaded. False when what is open stays. */
  revisit(address: string): boolean;
}

interface StepState {
  run: string;
  index: number;
  /** How many steps right before it show the same page, such as the one beneath a sheet. */
  repeats: number;
  /** How many steps were made before the page was last loaded: they lie beneath this run's first one. */
  beneath: number;
}

const CLOSED: HistoryRow = { id: -1, address: '' };
const MOST_REFUSALS = 5;
/** The browser refuses a step while it takes another. */
const PAUSE_AFTER_REFUSAL_MS = 100;
/** Older browsers don't say that there is no such step: they do nothing. */
const LONGEST_STEP_MS = 3000;

/**
 * Keeps the browser's history in step with the app's stack, so that "back" means the same in both. The stack
 * leads: it changes at once, and the history, which can only be moved with a delay, follows.
 */
export class BrowserHistory {
  #run = Math.random().toString(36).slice(2);
  #wanted: readonly HistoryRow[] = [];
  #actual: HistoryRow[] = [];
  #beneath = 0;
  #settling = false;
  #refusals = 0;
  #travelled: (() => void) | undefined;

  constructor(private readonly listener: HistoryListener) {
    window.addEventListener('popstate', (event) => this.#moved(event.state));
  }

  show(rows: readonly HistoryRow[]): void {
    this.#wanted = rows;
    void this.#settle();
  }

  async #settle(): Promise<void> {
    if (this.#settling) return;
    this.#settling = true;
    this.#refusals = 0;
    while (this.#refusals < MOST_REFUSALS && (await this.#takeStep()));
    this.#settling = false;
  }

  /** Makes one change towards the wanted rows; false when there is nothing left to change. */
  async #takeStep(): Promise<boolean> {
    if (!this.#actual.length) await this.#beginHere();
    const kept = this.#sameRows();
    const next = this.#wanted[kept];
    if (!this.#wanted.length || (!next && kept === this.#actual.length)) return false;
    const surplus = this.#actual.length - kept - (next ? 1 : 0);
    if (surplus > 0) await this.#travel(-surplus);
    else if (next) {
      const isPlaceRight = kept > 0 || !this.#actual.length || (await this.#comeToRest(next));
      if (isPlaceRight) this.#write(next, kept);
    }
    return true;
  }

  /** Sheets don't outlive the app: after a reload "back" would first lead to the page that is shown already. */
  async #beginHere(): Promise<void> {
    const { repeats = 0 }: Partial<StepState> = history.state ?? {};
    if (repeats) await this.#travel(-repeats);
    const { index = 0, beneath = 0 }: Partial<StepState> = history.state ?? {};
    this.#beneath = beneath + index;
  }

  /** Whoever has gone home leaves the app with the next "back", also after a reload on the way there. */
  async #comeToRest({ address }: HistoryRow): Promise<boolean> {
    if (!this.#beneath || !isRestingPlace(address)) return true;
    await this.#travel(-this.#beneath);
    const isThere = this.#actual.length === 0;
    if (isThere) this.#beneath = 0;
    return isThere;
  }

  #sameRows(): number {
    const different = this.#actual.findIndex((row, index) => {
      const wanted = this.#wanted[index];
      return row.id !== wanted?.id || row.address !== wanted.address;
    });
    return different < 0 ? this.#actual.length : different;
  }

  #write(row: HistoryRow, index: number): void {
    const below = this.#actual.slice(0, index);
    const repeats = index - 1 - below.findLastIndex(({ address }) => address !== row.address);
    const state: StepState = { run: this.#run, index, repeats, beneath: this.#beneath };
    const isFirst = this.#actual.length === 0;
    if (isFirst || index < this.#actual.length) history.replaceState(state, '', row.address);
    else history.pushState(state, '', row.address);
    this.#actual[index] = row;
  }

  /** Afterwards the history is read anew: the step may have been refused, or another one was quicker. */
  async #travel(steps: number): Promise<void> {
    await new Promise<void>((resolve) => {
      this.#travelled = resolve;
      travel(steps).catch(async (error) => {
        debugLog('The browser has refused a step', error);
        if (error instanceof LastStep) history.replaceState(null, '');
        else {
          this.#refusals += 1;
          await pause(PAUSE_AFTER_REFUSAL_MS);
        }
        resolve();
      });
    });
    this.#travelled = undefined;
    const { run, index = 0 }: Partial<StepState> = history.state ?? {};
    this.#actual.length = run === this.#run ? Math.min(this.#actual.length, index + 1) : 0;
  }

  #moved(state: StepState | null): void {
    if (this.#travelled) {
      const travelled = this.#travelled;
      this.#travelled = undefined;
      travelled();
      return;
    }
    if (state?.run !== this.#run) {
      if (this.listener.revisit(location.pathname + location.search)) this.#actual = [];
      else void this.#travel(1).then(() => this.#settle());
      return;
    }
    const forward = state.index - (this.#actual.length - 1);
    // What was closed stays closed: the next steps lead back from there.
    if (forward > 0) this.#actual.push(...Array(forward).fill(CLOSED));
    else {
      this.#actual.length = state.index + 1;
      this.listener.back();
    }
    void this.#settle();
  }
}

/** Browsers keep some fifty steps: what lay beneath is gone, and the app's own first page has to begin here. */
class LastStep extends Error {}

/**
 * Goes back as far as there are steps. Plain history also counts those within web pages that a page of ours has shown in a
 * frame. Fails when refused.
 */
async function travel(steps: number): Promise<void> {
  const { navigation } = window;
  if (!navigation) return travelPlainly(steps);
  const here = navigation.currentEntry?.index ?? 0;
  if (steps < 0 && here === 0) throw new LastStep();
  const target = navigation.entries()[Math.max(here + steps, 0)];
  if (!target) throw new RangeError('The history has no such step');
  const { committed, finished } = navigation.traverseTo(target.key);
  await Promise.all([committed, finished]);
}

async function travelPlainly(steps: number): Promise<void> {
  const moved = new Promise<boolean>((resolve) => {
    window.addEventListener('popstate', () => resolve(true), { once: true });
  });
  history.go(Math.max(steps, 1 - history.length));
  const hasMoved = await inTime(moved, LONGEST_STEP_MS);
  if (!hasMoved && steps < 0) throw new LastStep();
}
