import { isRecord } from '../../core/values/fieldReaders';
import { readColor } from '../format/looks';
import { tellOfElement } from './tellAuthor';

type Tell = (problem: string, ...path: string[]) => void;
/** Looks at what an attribute says, where the app passes over what it doesn't know. */
type Check = (raw: unknown, tell: Tell) => void;

/** One of these words. */
const word =
  (...words: string[]): Check =>
  (raw, tell) => {
    if (typeof raw !== 'object' && !words.includes(String(raw))) {
      tell(`${JSON.stringify(raw)} is none of ${words.map((each) => `"${each}"`).join(', ')}`);
    }
  };

const hue: Check = (raw, tell) => {
  // Those with a "#" fail by themselves when they are wrong.
  if (typeof raw === 'string' && !raw.startsWith('#') && !readColor(raw)) {
    tell(`${JSON.stringify(raw)} is no colour; write "#ff0000" or "theme:error"`);
  }
};

const count: Check = (raw, tell) => {
  if (typeof raw !== 'number') tell(`${JSON.stringify(raw)} is no number`);
};

const corners: Check = (raw, tell) => {
  if (typeof raw !== 'string' || raw.split(',').length !== 4) tell('write all four corners: "8,8,8,8"');
};

const length: Check = (raw, tell) => {
  if (typeof raw !== 'number' && !/^(\d+%?$|\s*\$)/.test(String(raw))) {
    tell(`${JSON.stringify(raw)} is no size; write 120 or "50%"`);
  }
};

const icon: Check = (raw, tell) => {
  const image = new Image();
  image.onerror = () => tell(`there is no icon "${raw}"`);
  image.src = `/assets/v1/ionicons/${raw}.svg`;
};

const wordless: Check = (_, tell) =>
  tell('who can’t see the icon hears its English name; the guide shows how to give it a word');

const anything: Check = () => {};

/** A map with these names; "name!" has to be there. */
const map =
  (checks: Readonly<Record<string, Check>>): Check =>
  (raw, tell) => {
    // Other elements give the same name to a number, a word or a truth value.
    if (!isRecord(raw)) return;
    const names = Object.keys(checks).map((name) => name.replace('!', ''));
    for (const [name, value] of Object.entries(raw)) {
      const check = checks[name] ?? checks[`${name}!`];
      if (!check) tell(`there is no such name; it may be ${names.join(', ')}`, name);
      else if (value !== null) check(value, (problem, ...path) => tell(problem, name, ...path));
    }
    for (const name of Object.keys(checks)) {
      const needed = name.replace('!', '');
      if (needed !== name && !Object.hasOwn(raw, needed)) tell(`it does nothing without "${needed}"`);
    }
  };

const each =
  (check: Check): Check =>
  (raw, tell) => {
    if (Array.isArray(raw)) for (const item of raw) check(item, tell);
  };

/** By the names of the attributes; "Type.name" where one element means something else by it. */
function describeAttributes(): Readonly<Record<string, Check>> {
  const letters = map({
    color: hue,
    fontSize: count,
    fontWeight: word('normal', 'bold', ...[1, 2, 3, 4, 5, 6, 7, 8, 9].map((step) => `w${step}00`)),
    fontStyle: word('normal', 'italic'),
    fontFamily: anything,
    decoration: word('none', 'underline', 'overline', 'lineThrough'),
    debugLabel: anything,
  });

  const span = map({
    text: anything,
    style: letters,
    recognizer: anything,
    children: (raw, tell) => each(span)(raw, tell),
  });

  const rule: Check = (raw, tell) => {
    if (isRecord(raw)) map({ 'value!': anything, message: anything })(raw, tell);
    else tell(`write {"value": ${JSON.stringify(raw)}}`);
  };

  const box = map({
    borderRadius: corners,
    side: map({ 'style!': word('solid', 'none'), color: hue, width: count }),
  });
  /** That of a picture is a word, that of a button a number. */
  const shape: Check = (raw, tell) => (typeof raw === 'string' ? word('avatar', 'icon') : box)(raw, tell);
  const outline = map({
    borderRadius: corners,
    side: map({ 'color!': hue, 'width!': count, style: anything }),
  });
  const size = map({ width: length, height: length });
  const tile = map({ color: hue, background: hue });
  const place = word(
    ...['top', 'center', 'bottom'].flatMap((row) => [`${row}Left`, `${row}Center`, `${row}Right`]),
    'center',
  );

  return {
    style: letters,
    textStyle: letters,
    minTextStyle: letters,
    maxTextStyle: letters,
    textSpan: span,
    textAlign: word('start', 'end', 'left', 'right', 'center', 'justify'),
    textDirection: word('ltr', 'rtl'),
    overflow: word('ellipsis', 'clip', 'fade'),

    mainAxisAlignment: word('start', 'center', 'end', 'spaceBetween', 'spaceAround', 'spaceEvenly'),
    crossAxisAlignment: word('start', 'center', 'end', 'stretch', 'baseline'),
    mainAxisSize: word('min', 'max'),
    verticalDirection: word('up', 'down'),
    scrollDirection: word('vertical', 'horizontal'),
    alignment: place,
    'Wrap.alignment': word('start', 'center', 'end', 'spaceBetween'),

    shape,
    size,
    dimension: size,
    constraints: map({ minWidth: count, maxWidth: count, minHeight: count, maxHeight: count }),
    borderRadius: corners,
    clipBehavior: word('none', 'hardEdge', 'antiAlias', 'antiAliasWithSaveLayer'),

    fit: word('contain', 'cover', 'fill', 'fitWidth', 'fitHeight', 'none', 'scaleDown'),
    repeat: word('noRepeat', 'repeat', 'repeatX', 'repeatY'),
    filterQuality: word('none', 'low', 'medium', 'high'),
    fill: word('solid', 'outline', 'sharp'),
    'ZButton.fill': word('solid', 'outline', 'clear'),
    'ZButton.icon': icon,
    'IonIcon.data': icon,
    'Icon.data': icon,
    'IonIcon.click_event': wordless,
    'Icon.click_event': wordless,
    iconSlot: word('start', 'end'),

    validator: map({ required: rule, pattern: rule, minLength: rule, maxLength: rule, expr: rule }),
    decoration: map({
      hint: anything,
      labelStyle: letters,
      border: map({ 'type!': word('outline', 'underline'), radius: corners, side: anything }),
      filled: hue,
    }),
    input: word('date', 'time', 'both'),
    displayValues: word('all', 'minMax', 'current'),
    fileType: word('image', 'video', 'document'),
    buttons: each(map({ 'value!': anything, 'label!': anything })),
    'Segment.selected': tile,
    'Segment.unselected': tile,
    'Segment.border': map({ radius: count, color: hue, width: count }),
    selectedShape: outline,
    unselectedShape: outline,

    update: map({ on: anything, updater: anything, keys: anything }),
    visibility: map({ on: anything, when: anything }),
  };
}

/** Made with the first element: as constants they would be a part of customers' builds. */
let checks: ReturnType<typeof describeAttributes> | undefined;

/** Other apps that show these pages need them; here nothing depends on them. */
const FOR_OTHERS = new Set([
  'Row.textBaseline',
  'Column.textBaseline',
  'ImageView.matchTextDirection',
  'SegmentButton.value',
]);

/** Says what an element's author has misspelt: the app passes over it, and nothing else would tell. */
export function checkElement(page: string, element: Readonly<Record<string, unknown>>, known: object): void {
  checks ??= describeAttributes();
  for (const [name, value] of Object.entries(element)) {
    const place = `${element.type}.${name}`;
    if (name === 'type' || FOR_OTHERS.has(place)) continue;
    if (!(name in known)) {
      tellOfElement(page, element, 'it knows no such attribute', name);
      continue;
    }
    const check = checks[place] ?? checks[name] ?? (/color$/i.test(name) ? hue : anything);
    if (value !== null) {
      check(value, (problem, ...path) => tellOfElement(page, element, problem, [name, ...path].join('.')));
    }
  }
}
