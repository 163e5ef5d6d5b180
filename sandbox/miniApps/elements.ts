import type { Texts } from '../world/Refusal';
import type { Element } from './MiniApp';

/** An attribute that a script computes. */
export const computed = (script: string) => `\${${script}}`;

export const text = (data: string, style?: Record<string, unknown>): Element => ({
  type: 'Text',
  data,
  ...(style && { style }),
});

/** A text that a script computes. */
export const dynamic = (script: string, style: Record<string, unknown> = {}): Element => ({
  type: 'DynamicText',
  data: computed(script),
  style,
});

export const heading = (data: string): Element => text(data, { fontSize: 18, fontWeight: 'bold' });

export const small = (data: string): Element => text(data, { color: 'theme:onSurface:0.62' });

export const column = (...children: Element[]): Element => ({
  type: 'Column',
  crossAxisAlignment: 'stretch',
  children,
});

export const row = (...children: Element[]): Element => ({ type: 'Row', children });

/** As much of a row as its other shares get. */
export const share = (child: Element): Element => ({ type: 'Flexible', child: column(child) });

export const gap = (height: number): Element => ({ type: 'SizedView', height });

export const padded = (padding: string, child: Element): Element => ({ type: 'Container', padding, child });

export const card = (child: Element, padding = '16,16,16,16'): Element => ({
  type: 'Card',
  borderOnForeground: true,
  semanticContainer: true,
  child: padded(padding, child),
});

interface Loaded {
  /** Gives the things. What there is to say of them it leaves in the state "problem". */
  loader: string;
  /** Draws one of them. */
  child: Element;
  variableName?: string;
  /** It runs again when one of these changes in the state, separated by ",". */
  keys: string;
  /** Stands beneath the problem. */
  way?: Element;
}

/** Things that a script loads, or why there are none. */
export const loaded = ({ keys, way, ...things }: Loaded): Element =>
  column(
    { type: 'Controller', update: { keys }, child: { type: 'FutureView', ...things } },
    {
      type: 'Controller',
      visibility: { when: "stateGet('problem') != null" },
      child: padded(
        '16,12,16,12',
        column(
          dynamic("stateGet('problem')", { color: 'theme:onSurface:0.62' }),
          ...(way ? [gap(12), way] : []),
        ),
      ),
    },
  );

/** A page with its title, and something to tap at the bottom if there is anything to do. */
export const page = (title: string | Element, body: Element, bottom?: Element): Element => ({
  type: 'Root',
  appBar: { type: 'AppBar', title: typeof title === 'string' ? text(title) : title },
  body: padded('12,4,12,16', body),
  ...(bottom && { bottom: column(bottom) }),
});

export const button = (label: string, click_event: string, more: Record<string, unknown> = {}): Element => ({
  type: 'ZButton',
  text: label,
  click_event,
  ...more,
});

/** For a page that loads again when "again" changes in its state, and has the text "AGAIN". */
export const tryAgain = button('%AGAIN', "stateSet('again', now())", { fill: 'outline', shape: 12 });

export const AGAIN: Texts = { fr: 'Réessayer', en: 'Try again' };
