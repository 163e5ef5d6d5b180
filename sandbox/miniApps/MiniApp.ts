import type { Texts } from '../world/Refusal';
import type { World } from '../world/World';

/** An element of a screen: its kind, and whatever that kind understands. */
export interface Element {
  type: string;
  [attribute: string]: unknown;
}

export interface MiniPage {
  /** By which scripts and links open it. */
  code: string;
  name: string;
  screen: Element;
  /** Runs once, before anything is drawn. */
  init?: string;
  /** Texts by their keys: an element shows one as "%TITLE". */
  texts?: Readonly<Record<string, Texts>>;
}

/** Who calls a function of a mini-app, and what else it needs to know. */
export interface Caller {
  world: World;
  msisdn: string;
  app: MiniApp;
}

export interface MiniApp extends MiniPage {
  /** What menus call it. */
  title: Texts;
  /** The menus that show it, separated by ";". */
  tag?: string;
  icon?: string;
  weight?: number;
  pages?: readonly MiniPage[];
  /** What its scripts call on the platform, such as "school.find". */
  functions?: Readonly<Record<string, (body: Record<string, unknown>, caller: Caller) => unknown>>;
}
