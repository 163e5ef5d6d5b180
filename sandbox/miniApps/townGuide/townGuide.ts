import { button, card, column, computed, dynamic, gap, padded, row, share, text } from '../elements';
import type { Element, MiniApp, MiniPage } from '../MiniApp';
import { KINDS, placesOf, TOWNS } from './places';

const PAGE_SIZE = 8;
/** How things are in town at this moment. */
const LOOK = "stateSet('now', apiCall('guide.now', {town: stateGet('town')})['body'])";

const photo = (url: string, height: number): Element => ({
  type: 'ImageView',
  url,
  dimension: { width: '100%' },
  height,
  fit: 'cover',
});

const KIND_TEXTS = Object.fromEntries(Object.entries(KINDS).map(([kind, { name }]) => [kind, name]));

const townName = dynamic(`${JSON.stringify(TOWNS)}[stateGet('town')]`, { fontSize: 24, fontWeight: 'bold' });

const townNow = dynamic("if (stateGet('now') == null) '' else translate('NOW', stateGet('now'))", {
  color: 'theme:onSurface:0.62',
});

const changeTown = button(
  '%CHANGE',
  `
  modal('TOWN_GUIDE_TOWNS', {town: stateGet('town')}, {bottomModal: true, dismissible: true, draggable: true})
  if (_RET_['town'] != null) {
    localStorageSet('town', _RET_['town'])
    stateSet({town: _RET_['town'], now: null})
    ${LOOK}
  }`,
  { fill: 'outline', icon: 'swap-horizontal' },
);

const home = {
  code: 'TOWN_GUIDE',
  name: 'Town guide',
  texts: {
    ...KIND_TEXTS,
    TITLE: { fr: 'Guide des villes', en: 'Town guide' },
    CHANGE: { fr: 'Changer', en: 'Change' },
    NOW: {
      fr: '{degrees} °C · {waiting} personnes à l’agence Corvane',
      en: '{degrees} °C · {waiting} people in the Corvane store',
    },
    WELCOME: { fr: 'Que voulez-vous faire ?', en: 'What would you like to do?' },
  },
  screen: {
    type: 'Root',
    appBar: { type: 'AppBar', title: text('%TITLE') },
    body: column(
      photo('photos/market.jpg', 180),
      padded(
        '12,16,12,0',
        column(
          {
            type: 'Interval',
            interval: 5000,
            initiator: `stateSet('town', localStorageGet('town') ?? 'GAB'); ${LOOK}`,
            updater: LOOK,
            child: {
              type: 'Stated',
              child: column(townName, row(share(townNow), { type: 'SizedView', width: 8 }, changeTown)),
            },
          },
          gap(24),
          text('%WELCOME', { fontWeight: 'bold', fontSize: 16 }),
          gap(8),
          {
            type: 'GridView',
            columnCount: 2,
            columnGap: 12,
            rowGap: 12,
            ratio: 1.7,
            children: Object.entries(KINDS).map(([kind, { icon }]) => ({
              type: 'Container',
              color: 'theme:surface',
              shape: { borderRadius: '16,16,16,16' },
              alignment: 'center',
              click_event: `push('TOWN_GUIDE_LIST', {town: stateGet('town'), kind: '${kind}'})`,
              child: {
                type: 'Column',
                mainAxisSize: 'min',
                children: [
                  { type: 'IonIcon', data: icon, size: 32, color: 'theme:primary' },
                  gap(8),
                  text(`%${kind}`, { fontWeight: 'bold' }),
                ],
              },
            })),
          },
        ),
      ),
    ),
  },
} satisfies MiniPage;

const towns: MiniPage = {
  code: 'TOWN_GUIDE_TOWNS',
  name: '%TITLE',
  texts: { TITLE: { fr: 'Quelle ville ?', en: 'Which town?' } },
  screen: padded(
    '8,16,8,16',
    column(
      padded('16,0,16,8', text('%TITLE', { fontSize: 18, fontWeight: 'bold' })),
      ...Object.entries(TOWNS).map(([code, name]) => ({
        type: 'ListTile',
        title: text(name),
        trailing: {
          type: 'Controller',
          visibility: { when: `INPUT['town'] == '${code}'` },
          child: { type: 'IonIcon', data: 'checkmark', color: 'theme:primary' },
        },
        click_event: `mapPut(OUTPUT, 'town', '${code}'); back()`,
      })),
    ),
  ),
};

const placeCard: Element = {
  type: 'Container',
  margin: '0,0,0,12',
  click_event: "push('TOWN_GUIDE_PLACE', {place: place})",
  child: card(
    column(
      photo(computed("place['picture']"), 140),
      padded(
        '16,12,16,16',
        column(
          row(
            { type: 'Flexible', child: dynamic("place['name']", { fontSize: 16, fontWeight: 'bold' }) },
            { type: 'IonIcon', data: 'star', size: 16, color: '#f5a623' },
            dynamic("' ' + toStringFixed(place['stars'], 1)"),
          ),
          gap(4),
          dynamic("place['about'][translate('LANGUAGE')]", { color: 'theme:onSurface:0.62' }),
        ),
      ),
    ),
    '0,0,0,0',
  ),
};

const list: MiniPage = {
  code: 'TOWN_GUIDE_LIST',
  name: 'Places',
  texts: {
    ...KIND_TEXTS,
    LANGUAGE: { fr: 'fr', en: 'en' },
    FAILED: {
      fr: 'La liste n’est pas arrivée. Faites défiler pour réessayer.',
      en: 'The list has not arrived. Scroll to try again.',
    },
  },
  screen: {
    type: 'Root',
    appBar: { type: 'AppBar', title: dynamic("translate(INPUT['kind'])") },
    body: padded('16,4,16,0', {
      type: 'ListView',
      children: [],
      variableName: 'place',
      loader: `
        answer = apiCall('guide.places', {town: INPUT['town'], kind: INPUT['kind'], from: _size})
        if (answer['status'] != 'OK') toast(translate('FAILED'))
        answer['body']`,
      model: placeCard,
    }),
  },
};

const place: MiniPage = {
  code: 'TOWN_GUIDE_PLACE',
  name: 'Place',
  init: "place = INPUT['place']",
  texts: {
    LANGUAGE: { fr: 'fr', en: 'en' },
    OPEN: { fr: 'Ouvert, ferme dans {time}', en: 'Open, closes in {time}' },
    CLOSED: { fr: 'Fermé, ouvre à {hour} h', en: 'Closed, opens at {hour}:00' },
    FILM: { fr: 'En vidéo', en: 'On video' },
    CALL: { fr: 'Appeler', en: 'Call' },
    WRITE: { fr: 'Écrire', en: 'Write' },
    MESSAGE: { fr: 'Bonjour, avez-vous de la place aujourd’hui ?', en: 'Hello, do you have room today?' },
  },
  screen: {
    type: 'Root',
    appBar: { type: 'AppBar', title: dynamic("place['name']") },
    body: column(
      {
        type: 'ListView',
        scrollDirection: 'horizontal',
        padding: '12,0,12,0',
        children: [],
        infinite: false,
        loader: "[place['picture'], 'photos/market.jpg', 'photos/evening.jpg', 'photos/meerkats.jpg']",
        variableName: 'picture',
        model: padded('0,0,8,0', {
          type: 'ImageView',
          url: computed('picture'),
          width: 260,
          height: 170,
          fit: 'cover',
        }),
      },
      padded(
        '12,16,12,0',
        column(
          dynamic("place['about'][translate('LANGUAGE')]", { fontSize: 16 }),
          gap(8),
          {
            type: 'Interval',
            interval: 1000,
            updater: 'true',
            child: dynamic(
              `
              hour = toNumber(dateFormat(now(), 'H'))
              left = (place['closes'] - hour) * 3600000 - toNumber(dateFormat(now(), 'm')) * 60000 - toNumber(dateFormat(now(), 's')) * 1000
              if (hour >= place['opens'] && left > 0) translate('OPEN', {time: timeInHours(left)}) else translate('CLOSED', {hour: place['opens']})`,
              { color: 'theme:primary', fontWeight: 'bold' },
            ),
          },
          gap(24),
          text('%FILM', { fontSize: 16, fontWeight: 'bold' }),
          gap(8),
          {
            type: 'WuruVideoPlayer',
            source: computed("asset('films/savanna.webm')"),
            height: 200,
            constrols: true,
            name: 'film',
          },
        ),
      ),
    ),
    bottom: row(
      share(button('%CALL', "phoneCall(place['phone'])", { icon: 'call', shape: 12 })),
      { type: 'SizedView', width: 12 },
      share(
        button('%WRITE', "sendSMS(place['phone'], translate('MESSAGE'))", {
          icon: 'chatbubble',
          fill: 'outline',
          shape: 12,
        }),
      ),
    ),
  },
};

/** Long lists, pictures, a film, pages that open pages, and values that change by themselves. */
export const townGuide: MiniApp = {
  ...home,
  title: home.texts.TITLE,
  icon: 'icons/map-outline.svg',
  tag: 'HOME;TELCO',
  weight: 50,
  pages: [towns, list, place],
  functions: {
    'guide.now': ({ town }, { world }) => {
      const minutes = Math.floor(world.now() / 5000);
      return { degrees: 24 + ((String(town).length * minutes) % 9), waiting: 3 + (minutes % 14) };
    },
    'guide.places': ({ town, kind, from }) =>
      placesOf(town as keyof typeof TOWNS, kind as keyof typeof KINDS).slice(
        Number(from),
        Number(from) + PAGE_SIZE,
      ),
  },
};
