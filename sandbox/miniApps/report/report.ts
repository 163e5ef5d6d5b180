import type { Texts } from '../../world/Refusal';
import { button, column, computed, dynamic, gap, page, small, text } from '../elements';
import type { Element, MiniApp, MiniPage } from '../MiniApp';

const PROBLEMS: readonly [value: string, icon: string, name: Texts][] = [
  ['NETWORK', 'cellular', { fr: 'Pas de réseau', en: 'No signal' }],
  ['INTERNET', 'wifi', { fr: 'Internet lent', en: 'Slow internet' }],
  ['MAST', 'radio', { fr: 'Antenne abîmée', en: 'Damaged mast' }],
  ['CABLE', 'flash', { fr: 'Câble à terre', en: 'Cable down' }],
  ['SHOP', 'storefront', { fr: 'Une agence', en: 'A store' }],
  ['OTHER', 'ellipsis-horizontal', { fr: 'Autre chose', en: 'Something else' }],
];

const problemTile = ([value, icon]: (typeof PROBLEMS)[number]): Element => ({
  type: 'SelectorItem',
  value,
  child: {
    type: 'Container',
    alignment: 'center',
    padding: '4,12,4,12',
    child: column(
      {
        type: 'Row',
        mainAxisAlignment: 'center',
        children: [{ type: 'IonIcon', data: icon, fill: 'outline', size: 28 }],
      },
      gap(6),
      { type: 'Text', data: `%${value}`, textAlign: 'center', style: { fontWeight: 'w500', fontSize: 13 } },
    ),
  },
});

const form = {
  code: 'REPORT',
  name: 'Report a problem',
  texts: {
    ...Object.fromEntries(PROBLEMS.map(([value, , name]) => [value, name])),
    TITLE: { fr: 'Signaler un problème', en: 'Report a problem' },
    WHAT: { fr: 'Que se passe-t-il ?', en: 'What is wrong?' },
    CHOOSE: { fr: 'Choisissez ce qui ne va pas.', en: 'Please choose what is wrong.' },
    WHERE: { fr: 'Où ?', en: 'Where?' },
    WHERE_HINT: { fr: 'Quartier, rue, ce qu’on voit à côté', en: 'Area, street, what is next to it' },
    WHEN: { fr: 'Depuis quand ?', en: 'Since when?' },
    DETAILS: { fr: 'En quelques mots', en: 'In a few words' },
    PHOTOS: { fr: 'Photos', en: 'Pictures' },
    FILM: { fr: 'Une courte vidéo', en: 'A short video' },
    FILM_HINT: {
      fr: 'Nous la compressons avant de l’envoyer.',
      en: 'We make it smaller before it is sent.',
    },
    FILM_FAILED: {
      fr: 'La vidéo n’est pas partie. Touchez la case pour réessayer.',
      en: 'The video was not sent. Tap the box to try again.',
    },
    FILM_TOO_LARGE: {
      fr: 'Cette vidéo est trop lourde. Choisissez-en une plus courte.',
      en: 'This video is too large. Choose a shorter one.',
    },
    FILM_SENT: { fr: 'Vidéo envoyée', en: 'Video sent' },
    SEND: { fr: 'Envoyer', en: 'Send' },
    SENDING: { fr: 'Envoi en cours', en: 'Sending' },
    FAILED: {
      fr: 'Votre message n’est pas parti. Rien n’est perdu : touchez « Envoyer » pour réessayer.',
      en: 'Your message was not sent. Nothing is lost: tap “Send” to try again.',
    },
    NOT_SENT: { fr: 'Pas encore envoyé', en: 'Not sent yet' },
  },
  screen: page(
    '%TITLE',
    {
      type: 'Form',
      id: 'report',
      child: column(
        text('%WHAT', { fontWeight: 'bold', fontSize: 16 }),
        gap(8),
        {
          type: 'Selector',
          name: 'problem',
          multiple: false,
          selectedColor: 'theme:primary:0.12',
          selectedShape: { borderRadius: '12,12,12,12', side: { color: 'theme:primary', width: 2 } },
          unselectedShape: { borderRadius: '12,12,12,12', side: { color: 'theme:outline', width: 1 } },
          child: {
            type: 'GridView',
            columnCount: 3,
            columnGap: 8,
            rowGap: 8,
            ratio: 1.15,
            children: PROBLEMS.map(problemTile),
          },
        },
        gap(20),
        {
          type: 'TextField',
          name: 'place',
          labelText: '%WHERE',
          hint: '%WHERE_HINT',
          validator: { required: { value: true } },
        },
        gap(16),
        {
          type: 'DateTime',
          name: 'since',
          labelText: '%WHEN',
          initialValue: computed('now()'),
          format: 'EEEE d MMMM, HH:mm',
        },
        gap(16),
        {
          type: 'TextField',
          name: 'details',
          labelText: '%DETAILS',
          maxLines: 5,
          minLines: 3,
          maxLength: 300,
          validator: { required: { value: true }, minLength: { value: 10 } },
        },
        gap(16),
        {
          type: 'FilePicker',
          name: 'photos',
          fileType: 'image',
          labelText: '%PHOTOS',
          maxFiles: 3,
          width: 1000,
          height: 1000,
          quality: 60,
        },
        gap(8),
        text('%FILM', { fontWeight: 'w500' }),
        small('%FILM_HINT'),
        gap(8),
        {
          type: 'WuruFileUploader',
          accept: 'video',
          target: 'api/uploads',
          fieldName: 'film',
          mutlipart: true,
          videoMaxDuration: 30000,
          compressionQuality: 'sd',
          maxFileSize: 20000000,
          width: 120,
          height: 90,
          onDone: "stateSet({film: _result, said: translate('FILM_SENT')})",
          onError: `
            if (_code == 'FILE_SIZE_EXCEDEED') {
              stateSet('said', translate('FILM_TOO_LARGE'))
            } else {
              stateSet('said', translate('FILM_FAILED'))
            }
          `,
        },
        {
          type: 'Controller',
          visibility: { when: "stateGet('said') != null" },
          child: dynamic("stateGet('said')"),
        },
      ),
    },
    button(
      '%SEND',
      `
      given = report_data()
      if (given['problem'] == null) {
        alert(translate('CHOOSE'), translate('WHAT'))
      } else if (report_is_valid()) {
        loading(translate('SENDING'))
        mapPut(given, 'since', dateFormat(given['since'], 'yyyy-MM-dd HH:mm'))
        mapPut(given, 'film', stateGet('film'))
        answer = apiCall('report.send', given)
        back()
        if (answer['status'] == 'OK') {
          push('REPORT_SENT', {number: answer['body']['number']})
          back()
        } else {
          alert(translate('FAILED'), translate('NOT_SENT'))
        }
      }`,
      { shape: 12 },
    ),
  ),
} satisfies MiniPage;

const sent: MiniPage = {
  code: 'REPORT_SENT',
  name: 'Report sent',
  texts: {
    TITLE: { fr: 'Merci !', en: 'Thank you!' },
    NUMBER: { fr: 'Votre signalement porte le numéro {number}.', en: 'Your report has the number {number}.' },
    NEXT: {
      fr: 'Un technicien le regarde aujourd’hui. Nous vous écrivons dès que c’est réparé.',
      en: 'A technician will look at it today. We will write to you as soon as it is repaired.',
    },
    CLOSE: { fr: 'Fermer', en: 'Close' },
  },
  screen: page(
    '%TITLE',
    column(
      gap(40),
      {
        type: 'Column',
        children: [{ type: 'IonIcon', data: 'checkmark-circle', size: 88, color: 'theme:success' }],
      },
      gap(24),
      {
        type: 'DynamicText',
        data: computed("translate('NUMBER', {number: INPUT['number']})"),
        textAlign: 'center',
        style: { fontSize: 18, fontWeight: 'bold' },
      },
      gap(8),
      { type: 'Text', data: '%NEXT', textAlign: 'center' },
    ),
    button('%CLOSE', 'back()', { fill: 'outline', shape: 12 }),
  ),
};

/** Takes a report with pictures and a film, and loses nothing when the network does. */
export const report: MiniApp = {
  ...form,
  title: form.texts.TITLE,
  icon: 'icons/megaphone-outline.svg',
  tag: 'SIDE_MENU_SERVICES;HOME',
  weight: 60,
  pages: [sent],
  functions: {
    'report.send': (given, { world }) => {
      world.reports.push(given);
      return { number: `S${1040 + world.reports.length}` };
    },
  },
};
