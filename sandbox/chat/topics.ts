import { withSignsKept } from '../../scripts/build/textFiles';
import { writeMoney } from '../../src/widgets/format/writeMoney';
import { volumeText } from '../offers/tree';
import type { Customer } from '../world/customers';
import { AIRTIME } from '../world/Ledger';
import type { Texts } from '../world/Refusal';
import type { World } from '../world/World';

type Language = keyof Texts;

interface Topic {
  /** What customers write when they mean it, without accents. */
  words: RegExp;
  answer(world: World, customer: Customer): Texts;
  /** What they may want to know next. */
  next?: readonly Texts[];
}

const BALANCE = { fr: 'Mon crédit', en: 'My airtime' };
const BUNDLES = { fr: 'Acheter un forfait', en: 'Buy a bundle' };
const WITHDRAW = { fr: 'Retirer de l’argent', en: 'Withdraw money' };
const AGENCY = { fr: 'Où est votre agence ?', en: 'Where is your store?' };
const PERSON = { fr: 'Parler à un conseiller', en: 'Talk to a person' };
export const MENU = [BALANCE, BUNDLES, WITHDRAW, PERSON];

/** No French sign stands alone on the next line. */
const says = (fr: string, en: string) => () => ({ fr: withSignsKept(fr), en });

/** The first whose words fit is meant. */
const TOPICS: readonly Topic[] = [
  {
    words: /conseiller|humain|quelqu.un|service client|person|human|somebody|agent de corvane/,
    answer: says(
      'Nos conseillers vous écrivent jour et nuit : menu, puis « Service client ». Au 100, ils vous répondent tous les jours de 7 h à 21 h.',
      'Our team writes back day and night: menu, then “Customer care”. Calls to 100 are answered every day from 7 am to 9 pm.',
    ),
  },
  {
    words: /mauvais numero|erreur|trompe|annul|wrong number|mistake|cancel|reverse/,
    answer: says(
      'Vous avez 48 heures pour annuler un transfert : ouvrez Money, puis « Annuler un transfert ». Faites vite : si l’argent est déjà utilisé, il est trop tard.',
      'You have 48 hours to take a transfer back: open Money, then “Take back a transfer”. Be quick: once the money has been used it’s too late.',
    ),
    next: [PERSON],
  },
  {
    words: /code|pin|bloque|blocked|oublie|forg/,
    answer: says(
      'Pour changer ou retrouver votre code secret, ouvrez Menu, puis « Mon compte Corvane Money ». Ne le dites à personne, pas même à moi.',
      'To change or recover your PIN, open the menu, then “My Corvane Money account”. Tell it to nobody, not even to me.',
    ),
    next: [PERSON],
  },
  {
    words: /solde|credit|airtime|balance|reste|left/,
    answer: ({ ledger, allowances }, { msisdn }) => {
      const airtime = ledger.balance({ msisdn, wallet: AIRTIME });
      const money = (locale: Language) =>
        writeMoney(airtime, { locale, currency: 'P', decimalDigits: Number.isInteger(airtime) ? 0 : 2 });
      const data = allowances.of(msisdn).find(({ resource }) => resource === 'data');
      const volume = (language: Language) => volumeText(Math.round((data?.left ?? 0) / 1024), language);
      return {
        fr: `Il vous reste ${money('fr')} de crédit et ${volume('fr')} d’internet.`,
        en: `You have ${money('en')} of airtime and ${volume('en')} of data left.`,
      };
    },
    next: [BUNDLES, WITHDRAW],
  },
  {
    words: /forfait|internet|data|bundle|giga|\bgo\b|\bgb\b/,
    answer: says(
      'Ouvrez « Ma ligne », puis « Forfaits internet ». Le plus choisi : 1 Go pour 7 jours. Vous payez avec Corvane Money ou votre crédit.',
      'Open “My line”, then “Data bundles”. Most people take 1 GB for 7 days. You pay with Corvane Money or with airtime.',
    ),
    next: [BALANCE, PERSON],
  },
  {
    words: /retir|retrait|cash|withdraw/,
    answer: says(
      'Allez chez un agent Corvane Money avec votre téléphone, puis ouvrez « Retirer de l’argent » et tapez son code. Vous voyez les frais avant de confirmer.',
      'Go to a Corvane Money agent with your phone, then open “Withdraw money” and type the agent’s code. You see the fee before you confirm.',
    ),
    next: [AGENCY, PERSON],
  },
  {
    words: /envoy|transfer|send/,
    answer: says(
      'Sur l’accueil, touchez « Envoyer de l’argent », choisissez la personne, puis le montant. Vous voyez les frais avant de taper votre code secret.',
      'On the home page, tap “Send money”, choose the person, then the amount. You see the fee before you type your PIN.',
    ),
    next: [WITHDRAW, PERSON],
  },
  {
    words: /agence|boutique|adresse|shop|store|where|ou est/,
    answer: says(
      'La plus connue est à Main Mall, à Gaborone. Menu, puis « Nos agences » : la carte montre la plus proche et le chemin.',
      'The best known one is at Main Mall in Gaborone. Menu, then “Our stores”: the map shows the nearest one and the way.',
    ),
    next: [PERSON],
  },
  {
    words: /merci|thank|super|parfait|great/,
    answer: says('Avec plaisir ! Bonne journée.', 'You’re welcome! Have a nice day.'),
  },
  {
    // And nothing else: whoever has said what it is about isn't asked for it.
    words: /^\W*(bonjour|bonsoir|salut|dumela|hello|hi|good (morning|evening))(\W+\w+)?\W*$/,
    // Both desks have greeted the customer by then.
    answer: says('Que puis-je faire pour vous ?', 'What can I do for you?'),
    next: MENU,
  },
];

export function findTopic(text: string): Topic | undefined {
  const plain = text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
  return TOPICS.find(({ words }) => words.test(plain));
}

export function inLanguage(language: Language, texts: readonly Texts[] = []): string[] {
  return texts.map((text) => withSignsKept(text[language]));
}
