import { card, column, page, text } from './elements';
import type { Element, MiniApp } from './MiniApp';

const way = (icon: string, title: string, line: string, address: string): Element => ({
  type: 'ListTile',
  leading: { type: 'IonIcon', data: icon, color: 'theme:primary' },
  title: text(title, { fontWeight: 'bold' }),
  subtitle: text(line),
  trailing: { type: 'IonIcon', data: 'chevron-forward', size: 18 },
  click_event: `navigateTo('${address}')`,
});

/** Leads to what there is to watch: the app's own menus don't. */
export const television: MiniApp = {
  code: 'TELEVISION',
  name: 'TV',
  title: { fr: 'Télévision', en: 'Television' },
  tag: 'HOME',
  icon: 'icons/tv-outline',
  texts: {
    TITLE: { fr: 'Télévision', en: 'Television' },
    LIVE: { fr: 'TV en direct', en: 'Live TV' },
    LIVE_NOTE: { fr: 'Infos, musique, sport, cinéma', en: 'News, music, sport, films' },
    GAMES: { fr: 'E-sport', en: 'E-sports' },
    GAMES_NOTE: { fr: 'Les tournois en direct', en: 'The tournaments, live' },
  },
  screen: page(
    '%TITLE',
    card(
      column(
        way('tv', '%LIVE', '%LIVE_NOTE', '/corner-tv/'),
        way('game-controller', '%GAMES', '%GAMES_NOTE', '/e-sports/'),
      ),
      '0,8,0,8',
    ),
  ),
};
