import { render } from 'preact';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import type { AppModule } from '../../core/navigation/AppModule';
import { Navigator } from '../../core/navigation/Navigator';
import { SettingsStore } from '../../core/SettingsStore';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { AssetPictures } from '../../widgets/images/AssetPictures';
import { EntryContext } from '../../widgets/stack/EntryContext';
import { drawNode, registerKinds } from '../format/drawNode';
import { loadKindsFor, registerLateKinds } from '../format/lateKinds';
import { outermostPlace } from '../format/Place';
import { kinds, lateKinds } from '../kinds/table';
import { makePageData, type PageData, ScriptContext } from '../scripts/ScriptContext';
import { readMiniService } from '../services/MiniServiceRecord';

interface Screen {
  /** What the customer reads, blanks made plain. */
  readonly text: string;
  readonly context: ScriptContext;
  find<E extends HTMLElement = HTMLElement>(selector: string): E;
  tap(selector: string): Promise<void>;
  /** Until everything that a change brings about has been drawn. */
  settle(): Promise<void>;
  close(): void;
}

/** Draws an element as a page of its own. */
export async function drawScreen(
  node: object,
  page: { init?: string; translation?: string } = {},
  data: Partial<PageData> = {},
): Promise<Screen> {
  const config = new AppConfig({ baseUrl: 'https://op.example', apiUrl: '/api' });
  container
    .bind(SettingsStore, () => ({ currentLanguage: 'fr', defaultLanguage: 'en' }) as SettingsStore)
    .bind(AssetPictures, () => new AssetPictures(config, new MemoryJsonStore()));
  registerKinds(kinds);
  registerLateKinds(lateKinds);
  await loadKindsFor(JSON.stringify(node));
  const uiData = JSON.stringify(node);
  const record = readMiniService({ code: 'TEST', name: 'Test', version: '1', build: 1, uiData, ...page });
  const context = ScriptContext.forPage(makePageData(record, data));
  const root = document.createElement('div');
  document.body.replaceChildren(root);
  const navigator = new Navigator({} as AppModule);
  container.bind(Navigator, () => navigator);
  navigator.openLayer(() => null);
  const [entry] = navigator.entries.peek();
  render(
    <EntryContext.Provider value={entry}>{drawNode(node, outermostPlace(context))}</EntryContext.Provider>,
    root,
  );

  const close = () => render(null, root);
  await closeAfterTest(close);

  const settle = async () => {
    for (let frame = 0; frame < 4; frame++) await new Promise((resolve) => setTimeout(resolve, 20));
  };
  await settle();
  return {
    context,
    get text() {
      return (root.textContent ?? '').replace(/\s+/g, ' ').trim();
    },
    find: (selector) => root.querySelector(selector) ?? fail(selector),
    async tap(selector) {
      (root.querySelector<HTMLElement>(selector) ?? fail(selector)).click();
      await settle();
    },
    settle,
    close,
  };
}

/** What ticks on a screen must not outlive it. The benchmark draws screens, too, in a browser that knows of no tests. */
async function closeAfterTest(close: () => void): Promise<void> {
  if (import.meta.env.VITEST) (await import('vitest')).onTestFinished(close);
}

function fail(selector: string): never {
  throw new Error(`There is no ${selector} in ${document.body.innerHTML}`);
}
