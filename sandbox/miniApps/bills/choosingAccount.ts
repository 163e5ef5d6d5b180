import type { Texts } from '../../world/Refusal';
import {
  AGAIN,
  button,
  card,
  column,
  computed,
  dynamic,
  gap,
  loaded,
  page,
  row,
  share,
  text,
  tryAgain,
} from '../elements';
import type { Element, MiniPage } from '../MiniApp';

interface Choosing {
  code: string;
  name: string;
  title: Texts;
  /** One of the Ionicons. */
  icon: string;
  /** The function on the platform that finds an account by its "number", or the customer's own without one. */
  call: string;
  /** How the field groups the digits, with room for some too many: cut to size, a number would be somebody else's. */
  mask: string;
  /** A script: what stands beneath a house. */
  about: string;
  /** A script: what a tap on a house does. */
  open: string;
  texts: Readonly<Record<'OTHER' | 'HINT', Texts>> & Readonly<Record<string, Texts>>;
}

/** For which house the customer pays: one that is known already, or another by its number. */
export function choosingAccount(choosing: Choosing): MiniPage & { title: Texts } {
  const { code, name, title, icon, call, mask, about, open, texts } = choosing;
  const house: Element = {
    type: 'ListTile',
    leading: { type: 'IonIcon', data: icon, color: 'theme:primary' },
    title: dynamic("house['holder']", { fontWeight: 'bold' }),
    subtitle: dynamic(about),
    trailing: { type: 'IonIcon', data: 'chevron-forward', size: 18 },
    click_event: open,
  };
  const known = loaded({
    keys: 'paid,again',
    variableName: 'house',
    loader: `
      answer = apiCall('${call}', {})
      stateSet('problem', if (answer['status'] == 'OK') null else translate('FAILED'))
      answer['body']`,
    child: house,
    way: tryAgain,
  });
  return {
    code,
    name,
    title,
    texts: {
      TITLE: title,
      FIND: { fr: 'Chercher', en: 'Find' },
      AGAIN,
      FAILED: {
        fr: 'Pas de réponse. Vérifiez votre connexion, puis réessayez.',
        en: 'No answer. Check your connection, then try again.',
      },
      ...texts,
    },
    screen: page(
      '%TITLE',
      column(
        card(known, '0,8,0,8'),
        gap(24),
        {
          type: 'Form',
          id: 'other',
          child: column({
            type: 'TextField',
            name: 'number',
            labelText: '%OTHER',
            hint: '%HINT',
            mask,
            inputmode: 'numeric',
            validator: { required: { value: true } },
          }),
        },
        gap(12),
        button(
          '%FIND',
          `
          form = other_data()
          if (other_is_valid()) {
            loading()
            answer = apiCall('${call}', {number: form['number']})
            back()
            if (answer['status'] == 'OK') {
              house = answer['body'][0]
              ${open}
            } else {
              alert(answer['reason'] ?? translate('FAILED'), translate('TITLE'))
            }
          }`,
          { fill: 'outline', shape: 12 },
        ),
      ),
    ),
  };
}

/** On the page where it is paid: whose house it is. */
export const chosenHouse = (icon: string): Element =>
  card(
    row(
      { type: 'IonIcon', data: icon, size: 28, color: 'theme:primary' },
      { type: 'SizedView', width: 12 },
      share(
        column(
          dynamic("INPUT['house']['holder']", { fontWeight: 'bold' }),
          dynamic("INPUT['house']['place']", { color: 'theme:onSurface:0.62' }),
        ),
      ),
    ),
  );

/** A line with what it says, and a value that a script computes. */
export const fact = (label: string, value: string): Element =>
  row(
    text(label, { color: 'theme:onSurface:0.62' }),
    { type: 'Spacer', flex: 1 },
    {
      type: 'DynamicText',
      data: computed(value),
      style: { fontWeight: 'w500' },
    },
  );
