/*
 * Checks when `showTermsSheet` fetches and when it answers with the terms it holds. The sheet is
 * mocked, so `read` takes the loader handed to it and runs that itself. The four reads build on
 * each other through the store and the noted language, so their order matters.
 */
import { expect, it, vi } from 'vitest';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { signedInStore } from '../../testing/signedInStore';
import { showHtmlInfoSheet } from './HtmlInfoSheet';
import { showTermsSheet } from './showTermsSheet';

vi.mock('./HtmlInfoSheet');
vi.mock('../../backend/fetchRemoteConfig');

it('fetches the terms once for each language, and keeps what it has where none come', async () => {
  await signedInStore();
  const settings = container.get(SettingsStore);
  const fetched = vi.mocked(fetchRemoteConfig);
  const read = async (language: string, value: string | null) => {
    await settings.saveSettings({ language });
    fetched.mockResolvedValue({ key: 'CGU', value, status: null });
    void showTermsSheet('TITLE', 'CGU');
    return vi.mocked(showHtmlInfoSheet).mock.lastCall?.[0].loader?.();
  };
  expect(await read('fr', 'Conditions')).toBe('Conditions');
  // The language is the same, so the held text comes back and `Autres` is not asked for.
  expect(await read('fr', 'Autres')).toBe('Conditions');
  // Nothing comes for English, so the French text stays and its language too; that is why the next
  // read fetches again.
  expect(await read('en', null)).toBe('Conditions');
  expect(await read('en', 'Terms')).toBe('Terms');
  expect(fetched).toHaveBeenCalledTimes(3);
});
