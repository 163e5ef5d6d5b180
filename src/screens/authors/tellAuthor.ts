const LONGEST = 160;

let isListening = false;
/** Pages are built again and again, and say the same each time. */
const told = new Set<string>();

export function startTelling(): void {
  isListening = true;
}

/** For a page that has changed: what is still wrong with it is said once more. */
export function tellAnew(): void {
  told.clear();
}

/**
 * Says in the console what is wrong with a published page, for whoever writes it. Customers' builds are without this:
 * whoever calls it looks at `import.meta.env.DEV` first.
 */
export function tellAuthor(place: string, problem: unknown, source = ''): void {
  const reason = problem instanceof Error ? problem.message : String(problem);
  const message = `${place}: ${reason.trim()}\n    ${source.slice(0, LONGEST)}`.trim();
  if (!isListening || told.has(message)) return;
  told.add(message);
  console.warn(message);
}

/** For an element that is left out. */
export function tellOfElement(page: string, element: object, problem: unknown, attribute?: string): void {
  const place = `${page} › ${'type' in element ? element.type : 'element'}`;
  tellAuthor(attribute ? `${place}.${attribute}` : place, problem, JSON.stringify(element));
}

export function logForAuthor(text: string): void {
  if (isListening) console.log(text);
}

/** Of the fields that stand in each form now. */
const names = new WeakMap<object, readonly string[]>();

/** Names that lose answers. Returns what to call once the field has gone: the steps of a form may share a name. */
export function noteField(page: string, form: object | undefined, name: string): () => void {
  const place = `${page} › ${name}`;
  if (name.includes('${')) tellAuthor(place, 'the name of a field is never computed');
  if (!form) return () => {};
  const others = names.get(form) ?? [];
  if (others.includes(name))
    tellAuthor(place, 'two fields of a form have this name, and it keeps one answer only');
  names.set(form, [...others, name]);
  return () => {
    const left = [...(names.get(form) ?? [])];
    left.splice(left.indexOf(name), 1);
    names.set(form, left);
  };
}
