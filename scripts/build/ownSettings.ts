import { existsSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';
import { AppConfig } from '../../src/core/AppConfig.ts';

const FILES = ['app.json', 'google-services.json'];

/**
 * Takes in the operator's own files, where there are any, in place of the demo's. They lie in a folder into which no
 * build and no release ever writes.
 */
export function ownSettings(folder = 'settings'): Plugin {
  return {
    name: 'yondo:own-settings',
    apply: 'build',
    buildStart() {
      for (const name of FILES.filter((each) => existsSync(`${folder}/${each}`))) {
        const source = readFileSync(`${folder}/${name}`, 'utf8');
        if (name === 'app.json') check(source);
        this.emitFile({ type: 'asset', fileName: `configs/release/prod/${name}`, source });
      }
    },
  };
}

/** The app doesn't start with one that it can't use, and customers shouldn't be the first to know. */
function check(source: string): void {
  void new AppConfig(JSON.parse(source)).alphabet;
}
