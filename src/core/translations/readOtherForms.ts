import { parse as parseToml } from 'smol-toml';
import { parse as parseYaml } from 'yaml';
import { isRecord } from '../values/fieldReaders';

type Tree = Readonly<Record<string, unknown>>;

const FORMS: readonly ((text: string) => unknown)[] = [parseYaml, readXml, parseToml];

/** Texts as YAML, XML or TOML. A sign-in page of a public network is none of them. */
export function readOtherForms(text: string): Tree {
  // Much of a web page makes sense as YAML.
  const forms = text.trimStart().startsWith('<') ? [readXml] : FORMS;
  for (const read of forms) {
    const tree = attempt(() => read(text));
    if (isRecord(tree)) return tree;
  }
  throw new TypeError('No form of texts that the app knows');
}

function attempt(read: () => unknown): unknown {
  try {
    return read();
  } catch {
    // The next form is tried.
    return undefined;
  }
}

function readXml(text: string): Tree | undefined {
  const { documentElement: root } = new DOMParser().parseFromString(text, 'text/xml');
  return root.localName === 'root' ? membersOf(root) : undefined;
}

function membersOf(element: Element): Tree {
  return Object.fromEntries(
    [...element.children].map((child) => [
      child.localName,
      child.children.length ? membersOf(child) : (child.textContent ?? ''),
    ]),
  );
}
