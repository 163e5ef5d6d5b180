import type { MiniServiceRecord } from '../services/MiniServiceRecord';

export interface PageText {
  /** Such as "BUS › ZButton". */
  readonly place: string;
  readonly attribute: string;
  readonly text: string;
}

/** All texts of a page, its scripts among them. */
export function textsIn({ code, init, uiData }: MiniServiceRecord): PageText[] {
  const texts = textsWithin(readJson(uiData), code, code);
  return init ? [{ place: code, attribute: 'init', text: init }, ...texts] : texts;
}

/** Some attributes are lists or maps of texts, such as a field's rules. */
function textsWithin(part: unknown, page: string, around: string, within = ''): PageText[] {
  if (typeof part !== 'object' || part === null) return [];
  const place = 'type' in part ? `${page} › ${part.type}` : around;
  return Object.entries(part).flatMap(([name, value]) => {
    if (typeof value !== 'string') return textsWithin(value, page, place, name);
    const attribute = within === 'expr' && name === 'value' ? within : name;
    // What a list draws may be written as JSON within the JSON.
    const inner = attribute === 'child' ? textsWithin(readJson(value), page, place) : [];
    return [{ place, attribute, text: value }, ...inner];
  });
}

function readJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
