import { render } from 'preact';
import { container } from '../../src/core/Container';
import { AppModule, addPageRoute } from '../../src/core/navigation/AppModule';
import { BrowserHistory } from '../../src/core/navigation/BrowserHistory';
import { NavDirection, Navigator } from '../../src/core/navigation/Navigator';
import { type DarkMode, SettingsStore } from '../../src/core/SettingsStore';
import { StoreData } from '../../src/core/StoreData';
import { setTexts } from '../../src/core/translations/translate';
import { BrowserJsonStore } from '../../src/platform/BrowserJsonStore';
import { DeviceVault } from '../../src/platform/DeviceVault';
import { showHtmlInfoSheet } from '../../src/widgets/dialogs/HtmlInfoSheet';
import { frameHooks } from '../../src/widgets/frames/frameHooks';
import { StackView } from '../../src/widgets/stack/StackView';
import { followTheme } from '../../src/widgets/theme/followTheme';
import { bindContacts } from './bindContacts';
import { bindPictures } from './bindPictures';
import { ChoicesPage } from './ChoicesPage';
import { ContactsPage } from './ContactsPage';
import { DisplayPage } from './DisplayPage';
import { MenuSample } from './MenuSample';
import { PiecesPage } from './PiecesPage';
import { SectionsPage } from './SectionsPage';

/** All pieces of the app side by side, such as "/?language=en&theme=PURPLE&mode=DARK". */
async function main(): Promise<void> {
  const {
    language = 'fr',
    theme = 'CORVANE',
    mode = 'LIGHT',
  } = Object.fromEntries(new URLSearchParams(location.search));
  const store = new StoreData(new BrowserJsonStore(), new DeviceVault());
  const pages = new AppModule();
  addPageRoute(pages, [], 'pieces', { load: async () => PiecesPage }, '/');
  addPageRoute(pages, [], 'sections', { load: async () => SectionsPage }, '/sections');
  addPageRoute(pages, [], 'contacts', { load: async () => ContactsPage }, '/contacts');
  addPageRoute(pages, [], 'choices', { load: async () => ChoicesPage }, '/choices');
  addPageRoute(pages, [], 'display', { load: async () => DisplayPage }, '/display');
  bindContacts(container);
  bindPictures(container);
  container
    .bind(Navigator, () => new Navigator(pages))
    .bind(StoreData, () => store)
    .bind(SettingsStore, () => new SettingsStore(store, language));
  frameHooks.sideMenu = () => <MenuSample />;

  setTexts(await (await fetch(`/assets/i18n/${language}.json`)).json());
  followTheme({ appSettings: { theme, darkMode: mode as DarkMode } });
  const navigator = container.get(Navigator);
  await navigator.openRoute(location.pathname, { direction: NavDirection.REPLACE_ALL });
  navigator.follow(new BrowserHistory({ back: () => navigator.backGesture(), revisit: () => true }));
  Object.assign(window, { showHtmlInfoSheet });
  render(<StackView />, document.getElementById('app') as HTMLElement);
}

void main();
