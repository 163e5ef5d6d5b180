/*
 * Defines what a piece and a family of pieces are, offers the helpers that build them, and uses
 * these to describe most of the catalogue. A helper takes a French and an English sentence and a
 * sample element, and returns plain data; nothing is drawn here. Scripts inside the samples are
 * strings, which run only once the sample is on a page. The helpers and colours are constants used
 * while the module loads, so they must stand above the families that call them, and the list of
 * families must come last.
 */
import type { Texts } from '../../world/Refusal';
import { computed, row, text } from '../elements';
import type { Element } from '../MiniApp';

/**
 * One entry of the catalogue: a card on its family's page, with a heading, a description, the live
 * sample and its source. With a page set, the card offers a button instead of the live sample.
 */
export interface Piece {
  /** The kind that it shows, where the sample itself is of another. */
  kind?: string;
  /**
   * Stored on the family's page under a numbered key, ABOUT_0 for the first piece, and shown below
   * the heading.
   */
  about: Texts;
  /**
   * Drawn as it is and also printed as JSON, so it has to be plain data: a function as an
   * attribute would be missing from the printed source without any error. If it is a Form, only
   * its child is printed.
   */
  sample: Element;
  /** For an element that is a whole page: the code under which it opens. */
  page?: string;
}

/**
 * One row in the mini-app's menu and the page that this row opens.
 */
export interface Family {
  /**
   * Does three jobs: it is the code of the page, the target that the menu row pushes, and the key
   * of the row's text. It must therefore differ from every other page code and from the key TITLE.
   */
  code: string;
  /**
   * Read in the menu row and again as the heading of the page; the English one also becomes the
   * page's name.
   */
  title: Texts;
  /**
   * Handed to an IonIcon that is drawn in outline, so it has to be the name of an Ionicon.
   */
  icon: string;
  /**
   * Shown in this order. The numbers of the description keys follow from it, so pieces can be
   * moved without renaming anything.
   */
  pieces: readonly Piece[];
}

/**
 * The kind may be left out; the heading then falls back to the type of the sample, or of the field
 * inside a form. It is needed where the interesting element sits deeper, as with a Spacer inside a
 * Row.
 */
export const piece = (fr: string, en: string, sample: Element, kind?: string): Piece => ({
  about: { fr, en },
  sample,
  kind,
});

/**
 * For samples that can't sit inside a card because they take the whole screen. The code comes from
 * the type, so a Scaffold opens under PIECES_Scaffold; two whole pages of the same type would get
 * the same code.
 */
const wholePage = (fr: string, en: string, sample: Element): Piece => ({
  ...piece(fr, en, sample),
  page: `PIECES_${sample.type}`,
});

/**
 * The extra attributes are spread last and so override the defaults. Passing undefined counts as
 * overriding: box(GREEN, { width: undefined }) keeps its height of 48 but has no width of its own,
 * which leaves the width to the element around it.
 */
export const box = (color: string, more: Record<string, unknown> = {}): Element => ({
  type: 'Container',
  color,
  width: 48,
  height: 48,
  ...more,
});
/**
 * Names from the theme and not fixed colours, so what is seen depends on the theme in use. The
 * samples with colours of their own are kept in a separate family.
 */
export const ORANGE = 'theme:primary';
/**
 * Mostly the second box of a sample, to tell it from its neighbour.
 */
export const BLUE = 'theme:tertiary';
/**
 * Names a theme colour; the constant of the same name in colours.ts is a fixed hex value.
 */
export const GREEN = 'theme:success';

/**
 * Elements that arrange others. In the Flexible sample the boxes give up their width, since a
 * fixed 48 would compete with the share they are to take. The list in the Scaffold loads in steps
 * of ten, taking _size as the number of rows so far: at 0 the script maps 1 to 10 onto themselves,
 * at 10 it gives 11 to 20, and at 50 it gives 51 to 60. From 60 on it returns an empty list, so no
 * more rows are added. The list sits in an Expanded, which leaves it a bounded height in which to
 * scroll.
 */
const layout: Family = {
  code: 'PIECES_LAYOUT',
  title: { fr: 'Disposition', en: 'Layout' },
  icon: 'grid',
  pieces: [
    piece('Met ses éléments côte à côte.', 'Puts its elements side by side.', {
      type: 'Row',
      mainAxisAlignment: 'spaceBetween',
      children: [box(ORANGE), box(BLUE), box(GREEN)],
    }),
    piece('Met ses éléments l’un sous l’autre.', 'Puts its elements one below the other.', {
      type: 'Column',
      crossAxisAlignment: 'start',
      children: [box(ORANGE, { height: 16 }), box(BLUE, { height: 16, width: 120 })],
    }),
    piece(
      'Une boîte : couleur, espace, taille, forme. On peut la toucher.',
      'A box: colour, space, size, shape. It can be tapped.',
      {
        type: 'Container',
        color: 'theme:primary:0.12',
        padding: '16,16,16,16',
        shape: { borderRadius: '12,12,12,12', side: { style: 'solid', color: ORANGE, width: 1 } },
        click_event: "toast('Container')",
        child: text('Container'),
      },
    ),
    piece('Une carte posée sur la page.', 'A card that lies on the page.', {
      type: 'Card',
      borderOnForeground: true,
      semanticContainer: true,
      elevation: 4,
      margin: '4,4,4,8',
      child: { type: 'ListTile', title: text('Card') },
    }),
    piece(
      'Prend sa part de la place qui reste.',
      'Takes its share of the room that is left.',
      {
        type: 'Row',
        children: [
          { type: 'Flexible', flex: 2, child: box(ORANGE, { width: undefined }) },
          { type: 'Flexible', child: box(BLUE, { width: undefined }) },
        ],
      },
      'Flexible',
    ),
    piece(
      'Écarte ses voisins.',
      'Pushes its neighbours apart.',
      {
        type: 'Row',
        children: [box(ORANGE), { type: 'Spacer', flex: 1 }, box(BLUE)],
      },
      'Spacer',
    ),
    piece(
      'Une boîte d’une taille fixe, ou d’une part de l’écran.',
      'A box of a fixed size, or of a part of the screen.',
      {
        type: 'SizedView',
        size: { width: '50%' },
        height: 24,
        child: box(GREEN, { width: undefined, height: 24 }),
      },
    ),
    wholePage(
      'Une page entière : ici, seule la liste défile, et le bouton reste.',
      'A whole page: here only the list scrolls, and the button stays.',
      {
        type: 'Scaffold',
        appBar: { type: 'AppBar', title: text('Scaffold') },
        scrollable: false,
        body: {
          type: 'Column',
          children: [
            text('%HELLO'),
            {
              type: 'Expanded',
              child: {
                type: 'ListView',
                children: [],
                loader: 'if (_size < 60) listMap([1, 2, 3, 4, 5, 6, 7, 8, 9, 10], "_IT + " + _size) else []',
                model: { type: 'ListTile', title: { type: 'DynamicText', data: computed('_DATA') } },
              },
            },
          ],
        },
        floatingActionButton: { type: 'ZButton', icon: 'add', text: '%OPEN', click_event: "toast('+')" },
      },
    ),
  ],
};

/**
 * Elements that show something or take a tap. Where a value is wrapped in computed, a script works
 * it out on the page, as with the date or the customer's number in the QR code; the other values
 * are shown as written. The heart that can be tapped has an empty text beside it, whose
 * semanticsLabel gives screen readers a word while nothing more is seen. The last plain button
 * carries disableIf as a script in a string, here one that is simply true, and so needs no
 * click_event.
 */
const display: Family = {
  code: 'PIECES_DISPLAY',
  title: { fr: 'Textes, images et boutons', en: 'Texts, pictures and buttons' },
  icon: 'text',
  pieces: [
    piece('Un texte, ou celui d’une clé.', 'A text, or that of a key.', {
      type: 'Text',
      data: '%HELLO',
      style: { fontSize: 20, fontWeight: 'bold', color: ORANGE },
    }),
    piece(
      'Un texte calculé, avec des parties à toucher.',
      'A computed text, with parts that can be tapped.',
      {
        type: 'DynamicText',
        data: '',
        textSpan: {
          text: computed("dateFormat(now(), 'EEEE d MMMM') + ' · '"),
          children: [{ text: '%HELLO', style: { fontWeight: 'bold' }, recognizer: "toast('%')" }],
        },
      },
    ),
    piece('Une image du web ou de la plateforme.', 'A picture from the web or the platform.', {
      type: 'ImageView',
      url: 'baobab.jpg',
      width: 160,
      height: 90,
      fit: 'cover',
    }),
    piece('Une icône des Ionicons.', 'One of the Ionicons.', {
      type: 'IonIcon',
      data: 'heart',
      fill: 'outline',
      size: 32,
      color: 'theme:error',
    }),
    piece(
      'Une icône à toucher, avec un mot pour qui ne la voit pas.',
      'An icon to be tapped, with a word for those who can’t see it.',
      {
        type: 'Container',
        padding: '10,10,10,10',
        click_event: "toast('♥')",
        child: row({ type: 'IonIcon', data: 'heart' }, { type: 'Text', data: '', semanticsLabel: '%HELLO' }),
      },
    ),
    piece('Un texte en code QR.', 'A text as a QR code.', {
      type: 'QRCode',
      data: computed("'tel:' + _msisdn()"),
      size: 120,
    }),
    piece('Dit que quelque chose arrive.', 'Says that something is on its way.', { type: 'Spinner' }),
    piece('Un trait entre deux parties.', 'A line between two parts.', { type: 'Divider', thickness: 1 }),
    piece('Une ligne de liste.', 'A row of a list.', {
      type: 'ListTile',
      leading: { type: 'IonIcon', data: 'person-circle', size: 32 },
      title: text('Naledi Kgosi'),
      subtitle: text('Gaborone'),
      trailing: { type: 'IonIcon', data: 'chevron-forward' },
      bottomLine: true,
      click_event: "toast('ListTile')",
    }),
    piece(
      'Un bouton plein, cerné ou léger, avec une icône.',
      'A button, solid, outlined or clear, with an icon.',
      {
        type: 'ZButton',
        text: 'ZButton',
        icon: 'cart',
        iconSlot: 'end',
        shape: 24,
        click_event: "alert('ZButton')",
      },
    ),
    piece('Trois boutons simples.', 'Three plain buttons.', {
      type: 'Row',
      mainAxisAlignment: 'spaceBetween',
      children: [
        { type: 'ElevatedButton', child: text('Elevated'), click_event: "toast('1')" },
        { type: 'OutlinedButton', child: text('Outlined'), click_event: "toast('2')" },
        { type: 'TextButton', child: text('Text'), disableIf: 'true' },
      ],
    }),
  ],
};

/**
 * Lists and elements that get their content from elsewhere. In the first list variableName lets
 * the model read each entry as person, and ?? '' covers a _size that is null. FutureView takes the
 * body of the answer from 'pieces.weather', a function of this mini-app, and shows "Maun : 31 °C";
 * renaming the function or its fields breaks the sample. The Template is named 'counter', hence
 * frag_counter() in the button's script: it reads 5 at first, the start that was passed in, and 6
 * after one tap on the fragment.
 */
const lists: Family = {
  code: 'PIECES_LISTS',
  title: { fr: 'Listes et données', en: 'Lists and data' },
  icon: 'list',
  pieces: [
    piece('Une liste qu’un script remplit page par page.', 'A list that a script fills page by page.', {
      type: 'ListView',
      children: [],
      infinite: false,
      loader: "[{name: 'Naledi'}, {name: 'Thabo'}]",
      variableName: 'person',
      model: { type: 'DynamicText', data: computed("(_size ?? '') + person['name']") },
    }),
    piece(
      'Dans une boîte, une liste défile.',
      'Within a box a list scrolls.',
      {
        type: 'SizedView',
        height: 96,
        child: {
          type: 'ListView',
          children: ['Gaborone', 'Francistown', 'Maun', 'Kasane', 'Serowe', 'Palapye'].map((name) =>
            text(name),
          ),
        },
      },
      'ListView',
    ),
    piece('Une grille.', 'A grid.', {
      type: 'GridView',
      columnCount: 3,
      columnGap: 8,
      rowGap: 8,
      ratio: 2,
      children: [ORANGE, BLUE, GREEN, BLUE].map((color) =>
        box(color, { width: undefined, height: undefined }),
      ),
    }),
    piece('Des éléments qui passent à la ligne.', 'Elements that go on in the next line.', {
      type: 'WrapView',
      children: ['Gaborone', 'Francistown', 'Maun', 'Kasane', 'Serowe'].map((name) => ({
        type: 'Container',
        margin: '0,0,8,8',
        padding: '12,6,12,6',
        color: 'theme:onSurface:0.08',
        shape: { borderRadius: '16,16,16,16' },
        child: text(name),
      })),
    }),
    piece('Montre ce qu’un script apporte.', 'Shows what a script brings.', {
      type: 'FutureView',
      loader: "apiCall('pieces.weather', {})['body']",
      child: { type: 'DynamicText', data: computed("_DATA['town'] + ' : ' + _DATA['degrees'] + ' °C'") },
    }),
    piece(
      'Une autre page, comme partie de celle-ci. Ce qu’elle rend se lit par son nom.',
      'Another page as a part of this one. What it hands back is read by its name.',
      row(
        {
          type: 'Template',
          fragment: 'PIECES_FRAGMENT',
          name: 'counter',
          input: { start: 5 },
          isolated: true,
        },
        { type: 'TextButton', child: text('frag_counter()'), click_event: "toast('' + frag_counter()['n'])" },
      ),
      'Template',
    ),
  ],
};

/**
 * Elements that redraw or appear without a tap of their own. The first two samples share the state
 * key 'count' on the same page: one tap takes it from nothing to 1, and as 1 % 2 is 1 the second
 * sample appears with "1 : odd"; the next tap makes it 2 and hides it again. The ?? 0 is needed
 * because the key doesn't exist before the first tap. VisibilityControl looks at the status of the
 * weather answer, not at its body. The duration of 1500 milliseconds is repeated as words in the
 * text %DELAY, so the two must change together.
 */
const reactive: Family = {
  code: 'PIECES_REACTIVE',
  title: { fr: 'Ce qui change tout seul', en: 'What changes by itself' },
  icon: 'sync',
  pieces: [
    piece('Suit chaque changement de l’état de la page.', 'Follows every change of the page’s state.', {
      type: 'Stated',
      child: {
        type: 'ZButton',
        text: computed("'+1 = ' + (stateGet('count') ?? 0)"),
        click_event: "stateSet('count', (stateGet('count') ?? 0) + 1)",
      },
    }),
    piece(
      'Se montre à une condition, et suit les clés qu’elle lit.',
      'Shows on a condition, and follows the keys that it reads.',
      {
        type: 'Controller',
        visibility: { when: "(stateGet('count') ?? 0) % 2 == 1" },
        child: { type: 'DynamicText', data: computed("stateGet('count') + ' : ' + translate('ODD')") },
      },
    ),
    piece('Se refait à chaque tour d’horloge.', 'Is made anew at each tick.', {
      type: 'Interval',
      interval: 1000,
      updater: "stateSet('time', 1)",
      child: { type: 'DynamicText', data: computed("dateFormat(now(), 'HH:mm:ss')") },
    }),
    piece('Attend la réponse d’un script pour se montrer.', 'Waits for a script’s answer to show.', {
      type: 'VisibilityControl',
      when: "apiCall('pieces.weather', {})['status'] == 'OK'",
      child: text('✓'),
    }),
    piece('Se montre un peu plus tard.', 'Shows a little later.', {
      type: 'DelayedView',
      duration: 1500,
      child: text('%DELAY'),
    }),
  ],
};

/**
 * Wraps an input in a form whose id is the input's own name, so scripts address both by the same
 * word. The name must be present and unique on the page: without one, String would turn it into
 * the id "undefined". The card's heading and source still show the input and not the form.
 */
const field = (fr: string, en: string, sample: Element): Piece =>
  piece(fr, en, { type: 'Form', id: String(sample.name), child: sample });

/**
 * Inputs, most of them in a form of their own made by field. The Range belongs to no form, so it
 * keeps its value in the page's state: with nothing stored it falls back to 0.5, which its label
 * shows as "50 %". The slider runs from 0 to 100 in 10 divisions, so it moves in steps of 10. In
 * the Selector with numbers, both arguments of formGetField are 'count', the form's id and then
 * the field's name; its button goes round through % 3 + 1, from 1 to 2, 2 to 3, and 3 back to 1.
 */
const forms: Family = {
  code: 'PIECES_FORMS',
  title: { fr: 'Formulaires', en: 'Forms' },
  icon: 'create',
  pieces: [
    field('Un texte, avec un masque et des règles.', 'A text, with a mask and rules.', {
      type: 'TextField',
      name: 'amount',
      labelText: '%AMOUNT',
      hint: '%SUM',
      mask: 'money',
      inputmode: 'numeric',
      trailing: text('P'),
      validator: { required: { value: true }, maxLength: { value: 6 } },
    }),
    field('Une date, une heure ou les deux.', 'A date, a time or both.', {
      type: 'DateTime',
      name: 'day',
      input: 'date',
      format: 'EEEE d MMMM',
      labelText: '%DAY',
      initialValue: computed('now()'),
    }),
    field('Oui ou non.', 'Yes or no.', { type: 'Checkbox', name: 'agree', title: text('%AGREE') }),
    field('Allumé ou éteint.', 'On or off.', {
      type: 'Switch',
      name: 'alerts',
      title: text('%ALERTS'),
      initialValue: true,
    }),
    field('Un nombre entre deux autres.', 'A number between two others.', {
      type: 'FormSlider',
      name: 'share',
      labelText: '%AMOUNT',
      min: 0,
      max: 100,
      divisions: 10,
      initialValue: 30,
      displayValues: 'all',
    }),
    piece('Un curseur qui n’appartient à aucun formulaire.', 'A slider that belongs to no form.', {
      type: 'Stated',
      child: {
        type: 'Range',
        value: computed("stateGet('volume') ?? 0.5"),
        label: computed("toStringFixed((stateGet('volume') ?? 0.5) * 100, 0) + ' %'"),
        onChange: "stateSet('volume', _value)",
      },
    }),
    field('Une réponse dans une liste.', 'One answer out of a list.', {
      type: 'Dropdown',
      name: 'town',
      labelText: '%TOWN',
      items: [
        { key: 'GAB', label: 'Gaborone' },
        { key: 'FRW', label: 'Francistown' },
        { key: 'MUB', label: 'Maun', enabled: false },
      ],
    }),
    field('Une réponse parmi deux ou trois.', 'One answer out of two or three.', {
      type: 'Segment',
      name: 'pace',
      initialValue: 'day',
      buttons: [
        { value: 'day', label: '%DAY' },
        { value: 'week', label: '%WEEK' },
      ],
    }),
    piece('Le nom d’une réponse, sans bouton.', 'The name of an answer, without a button.', {
      type: 'SegmentButton',
      value: 'day',
      label: '%DAY',
    }),
    field('Des choses de toute forme à choisir.', 'Things of any look to choose from.', {
      type: 'Selector',
      name: 'colours',
      multiple: true,
      selectedShape: { borderRadius: '8,8,8,8', side: { color: ORANGE, width: 2 } },
      child: row(
        ...[ORANGE, BLUE, GREEN].map((color) => ({
          type: 'SelectorItem',
          value: color,
          child: box(color, { width: 40, height: 40 }),
        })),
      ),
    }),
    field(
      'Un script lit et change les réponses. Un nombre reste un nombre.',
      'A script reads and changes the answers. A number stays a number.',
      {
        type: 'Selector',
        name: 'count',
        multiple: false,
        initialValue: 1,
        selectedColor: 'theme:primary:0.2',
        child: row(
          ...[1, 2, 3].map((count) => ({ type: 'SelectorItem', value: count, child: text(`${count}`) })),
          {
            type: 'ZButton',
            text: '+1',
            click_event: "formSetField('count', 'count', formGetField('count', 'count') % 3 + 1)",
          },
        ),
      },
    ),
    field('Des photos, des vidéos ou des fichiers.', 'Pictures, videos or files.', {
      type: 'FilePicker',
      name: 'photos',
      fileType: 'image',
      labelText: '%PHOTOS',
      maxFiles: 3,
      width: 800,
    }),
  ],
};

/**
 * Video and upload samples. The name 'film' is what gives the second player its script functions
 * film_info, film_play and film_pause, so a new name means changing each of these calls. Its
 * button divides the position by 1000 and rounds to no decimals, so 12000 is shown as "12 s", and
 * a tap pauses or plays depending on isPlaying. The uploader reports through two scripts: onDone
 * finds the answer in _result, onError the reason in _error.
 */
const media: Family = {
  code: 'PIECES_MEDIA',
  title: { fr: 'Vidéos et envois', en: 'Videos and uploads' },
  icon: 'film',
  pieces: [
    piece('Une vidéo avec ses commandes.', 'A video with its controls.', {
      type: 'WuruVideoPlayer',
      source: computed("asset('films/savanna.webm')"),
      height: 180,
      constrols: true,
    }),
    piece(
      'La page peut dessiner ses propres commandes, et piloter la vidéo par son nom.',
      'The page can draw controls of its own, and steer the video by its name.',
      {
        type: 'WuruVideoPlayer',
        name: 'film',
        source: computed("asset('films/savanna.webm')"),
        height: 180,
        constrols: true,
        controller: {
          type: 'ZButton',
          text: computed("toStringFixed(film_info()['position'] / 1000, 0) + ' s'"),
          click_event: "if (film_info()['isPlaying']) film_pause() else film_play()",
        },
      },
    ),
    piece('Envoie un fichier dès qu’il est choisi.', 'Sends a file as soon as it is picked.', {
      type: 'WuruFileUploader',
      accept: 'image',
      target: 'api/uploads',
      fieldName: 'photo',
      mutlipart: true,
      maxFileSize: 5000000,
      imageWidth: 1000,
      onDone: "toast('U: ' + _result)",
      onError: 'toast(_error)',
    }),
  ],
};

/**
 * Complete buying screens, all made with wholePage, so their cards show a button and the printed
 * source instead of the live element. Each has a type of its own, which keeps the derived page
 * codes apart. The child of the last one is drawn for the chosen person and reads the number from
 * _selected, putting the prefix '+267 ' before it.
 */
const sales: Family = {
  code: 'PIECES_SALES',
  title: { fr: 'Vendre des forfaits', en: 'Selling bundles' },
  icon: 'pricetag',
  pieces: [
    wholePage('Les forfaits internet, comme dans l’application.', 'Data bundles, as in the app.', {
      type: 'WuruDataBundleWrapper',
      title: 'Yondo Data',
      recapOptions: { successEvent: 'buy_data_reference' },
    }),
    wholePage('Les forfaits mixtes.', 'Mixed bundles.', { type: 'WuruMixBundleWrapper' }),
    wholePage('Les forfaits de voyage.', 'Travel passes.', {
      type: 'WuruTravelBundleWrapper',
      tags: 'PACKAGES.INTERNATIONAL,ZONES',
    }),
    wholePage('Les forfaits à l’étranger, voix ou internet.', 'Roaming passes, voice or data.', {
      type: 'WuruRoamingBundleWrapper',
      packageType: 'DATA',
    }),
    wholePage('Demande pour qui, puis montre la suite.', 'Asks for whom, then shows the rest.', {
      type: 'WuruBuyWrapper',
      title: 'Yondo',
      favKey: 'FAVS.SERVICES.DATA',
      child: { type: 'DynamicText', data: computed("'+267 ' + _selected['msisdn']") },
    }),
  ],
};

/**
 * Samples that deal with the customer's people and accounts. Both hand their result to a script
 * through a variable: the picker gives _selected, whose name is shown in a toast, and the wallet
 * chooser gives _selectedWallet, which is put into the page's state under 'wallet' when the
 * balance is low. The picker uses the same favKey as the buying screen in the sales family.
 */
const app: Family = {
  code: 'PIECES_APP',
  title: { fr: 'Contacts et comptes', en: 'People and accounts' },
  icon: 'people',
  pieces: [
    piece('Les proches et les contacts du client.', 'The people that the customer knows.', {
      type: 'WuruContactPicker',
      favKey: 'FAVS.SERVICES.DATA',
      showMine: true,
      onSelect: "toast(_selected['name'])",
    }),
    piece('Le compte qui paie.', 'The account that pays.', {
      type: 'WuruChooseWallet',
      amount: 50,
      checkBalance: false,
      addTelco: true,
      onLowBalance: "stateSet('wallet', _selectedWallet)",
    }),
  ],
};

/**
 * Makes a button that runs one script when tapped, so opening the page alone asks for no PIN and
 * starts no call. The name serves twice, as the button's label and as the kind; without the kind
 * every card in this family would be headed "ZButton". The parameter text hides the imported text
 * builder here.
 */
const action = (fr: string, en: string, text: string, click_event: string): Piece =>
  piece(fr, en, { type: 'ZButton', text, fill: 'outline', click_event }, text);

/**
 * Functions that scripts can call, one button for each. Scripts that may come back empty say so
 * with a dash: scanQr through ??, getPinWithEm by checking the first entry for null, so the PIN
 * itself is never displayed. getClientInfos is compared with the number 200, whereas apiCall in
 * the reactive family answers with the word 'OK'. The receipt adds nothing up, so its total of 51
 * has to be kept equal to 50 plus 1. In the _state sample the first tap shows 1 and the next 2;
 * the script never stores visits back, so it relies on _state handing out the kept object itself.
 */
const actions: Family = {
  code: 'PIECES_ACTIONS',
  title: { fr: 'Ce que font les scripts', en: 'What scripts can do' },
  icon: 'code-slash',
  pieces: [
    action(
      'Dit quelque chose au client.',
      'Tells the customer something.',
      'alert',
      "alert(translate('HELLO'))",
    ),
    action(
      'Demande le code secret et vérifie qui est le client.',
      'Asks for the PIN, and checks who the customer is.',
      'getClientInfos',
      "infos = getClientInfos(); toast(if (infos['status'] == 200) infos['data']['firstName'] else infos['error'])",
    ),
    action(
      'Demande le code secret, écrit pour un partenaire.',
      'Asks for the PIN, written for a partner.',
      'getPinWithEm',
      "pin = getPinWithEm(translate('HELLO'), true); toast(if (pin[0] == null) '–' else '✓')",
    ),
    action('Lit un code QR.', 'Reads a QR code.', 'scanQr', "toast(scanQr() ?? '–')"),
    action(
      'Montre un reçu.',
      'Shows a receipt.',
      'showWuruResume',
      "showWuruResume({title: translate('HELLO'), amount: 50, fees: 1, total: 51, targetName: translate('TOWN'), target: 'Maun', showBalance: false})",
    ),
    action(
      'Montre un document que le serveur écrit.',
      'Shows a document that the server writes.',
      'viewFile',
      "viewFile({service: 'ZMY_TRANSACTIONS', fullName: _fullName()})",
    ),
    action('Lit une vidéo.', 'Plays a video.', 'videoPlayer', "videoPlayer(asset('films/savanna.webm'))"),
    action(
      'Ouvre une page de l’application.',
      'Opens a page of the app.',
      'navigateTo',
      "navigateTo('/zmy')",
    ),
    action('Appelle un numéro.', 'Calls a number.', 'phoneCall', "phoneCall('123')"),
    action(
      'Écrit un e-mail.',
      'Writes an e-mail.',
      'sendMail',
      "sendMail('aide@corvane.example', translate('HELLO'))",
    ),
    action(
      'Ouvre une page du web.',
      'Opens a page of the web.',
      'openUrl',
      "openUrl('https://corvane.example')",
    ),
    action(
      'Lit ce que l’opérateur a réglé.',
      'Reads what the operator has set.',
      'getConfig',
      "toast(getConfig('MSISDN_MASK'))",
    ),
    action(
      'Lit et change ce que l’application garde, sauf les secrets.',
      'Reads and changes what the app keeps, but no secrets.',
      'yondoStore',
      "toast(yondoStore()['data']['msisdn'])",
    ),
    action(
      'Compte d’une page à l’autre, tant que l’application est ouverte.',
      'Counts from page to page, for as long as the app is open.',
      '_state',
      "visits = _state('visits'); visits['n'] = (visits['n'] ?? 0) + 1; toast('' + visits['n'])",
    ),
    action(
      'Écrit un texte que la plateforme seule sait lire.',
      'Writes a text that only the platform can read.',
      '__secure__',
      "toast(__secure__('Yondo'))",
    ),
    action(
      'Compte ce que font les clients.',
      'Counts what customers do.',
      'logEvent',
      "toast(if (logEvent('firebase', 'all_pieces', {})) '✓' else '–')",
    ),
  ],
};

/**
 * The order in which the menu lists them, before boxes and colours, which the mini-app appends. A
 * family that is defined above but left out here gets neither a menu row nor a page, and its whole
 * pages are missing as well.
 */
export const families: readonly Family[] = [
  layout,
  display,
  lists,
  reactive,
  forms,
  media,
  app,
  sales,
  actions,
];
