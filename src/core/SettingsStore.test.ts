import { expect, test } from 'vitest';
import { signedInStore } from '../testing/signedInStore';
import { SettingsStore } from './SettingsStore';

test('the merchants’ colours go with the merchant; those that somebody picked stay', async () => {
  const storeData = await signedInStore({ settings: { theme: 'BLUE' } });
  const settings = new SettingsStore(storeData, 'fr');
  await settings.showMerchantTheme('PURPLE');
  await settings.saveSettings({ darkMode: 'DARK' });
  expect(settings.appSettings).toMatchObject({ theme: 'PURPLE', darkMode: 'DARK' });
  await storeData.clearSession();
  expect(settings.appSettings).toMatchObject({ theme: 'BLUE', darkMode: 'DARK' });

  await settings.showMerchantTheme('PURPLE');
  await settings.saveSettings({ theme: 'CORVANE' });
  expect(settings.appSettings.theme).toBe('CORVANE');
});
