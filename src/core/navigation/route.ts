import type { ComponentType } from 'preact';

export type Texts = Readonly<Record<string, string>>;

/** What every page receives from the address that opened it. */
export interface PageProps {
  /** The ":name" parts of the path. */
  params: Texts;
  query: Texts;
  /** The object that the caller handed over with the navigation. */
  data?: unknown;
}

/** Where somebody wants to go, as a guard sees it. */
export interface Visit extends PageProps {
  /** Path and query, as asked for. */
  address: string;
  /** An earlier guard of this visit has already said no. */
  refused: boolean;
}

export interface Refusal {
  /** The page shown instead; without one, and with nothing to do afterwards, the navigation fails. */
  redirect?: string;
  /** The redirect becomes the only page on the stack. */
  alone?: boolean;
  /** Runs once the redirect is shown, if there is one. What it gives back is waited for, so that its failure is logged. */
  afterwards?: () => unknown;
}

export interface Guard {
  check(visit: Visit): Promise<'allowed' | Refusal>;
}

// biome-ignore lint/suspicious/noExplicitAny: a page's own settings come from the route table beside its name
export type PageComponent = ComponentType<any>;

export interface PageSpec {
  /** Fetches the page's code; called at the first visit. */
  load: () => Promise<PageComponent>;
  /** Fixed properties, handed to the page beside the `PageProps`. */
  settings?: Readonly<Record<string, unknown>>;
}

export interface Route {
  page: PageSpec;
  guards: readonly Guard[];
  params: Texts;
}
