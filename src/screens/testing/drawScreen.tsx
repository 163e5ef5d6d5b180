import { signal } from '@preact/signals';
import { render } from 'preact';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { AssetPictures } from '../../widgets/images/AssetPictures';
import { drawNode, registerKinds } from '../format/drawNode';
import { kinds } from '../kinds/table';
import { makePageData, ScriptContext } from '../scripts/ScriptContext';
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
): Promise<Screen> {
  const config = new AppConfig({ baseUrl: 'https://op.example', apiUrl: '/api' });
  container
    .bind(SettingsStore, () => ({ currentLanguage: 'fr', defaultLanguage: 'en' }) as SettingsStore)
    .bind(AssetPictures, () => new AssetPictures(config, new MemoryJsonStore()));
  registerKinds(kinds);
  const record = readMiniService({ code: 'TEST', name: 'Test', version: '1', build: 1, ...page });
  const context = ScriptContext.forPage(makePageData(record));
  const root = document.createElement('div');
  document.body.replaceChildren(root);
  render(drawNode(node, { context, builds: signal(0), fragments: 0 }), root);

  const settle = async () => {
    for (let frame = 0; frame < 4; frame++) {
      await new Promise((resolve) => setTimeout(resolve, 20));
      await lateCode();
    }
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
    close: () => render(null, root),
  };
}

/** The benchmark draws screens, too, in a browser that knows nothing of tests. */
async function lateCode(): Promise<void> {
  if (!import.meta.env.VITEST) return;
  const { vi } = await import('vitest');
  await vi.dynamicImportSettled();
}

function fail(selector: string): never {
  throw new Error(`There is no ${selector} in ${document.body.innerHTML}`);
}
