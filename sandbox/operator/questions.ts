import type { Texts } from '../world/Refusal';

interface Question {
  /** A whole number, as a text. */
  id: string;
  /** The topic that it belongs to. */
  parentId?: string;
  question: Texts;
  /** Topics have none. */
  response?: Texts;
  responseType?: 'HTML' | 'IMAGE';
}

/** What customers ask most, by topic. */
export const QUESTIONS: readonly Question[] = [
  { id: '1', question: { fr: 'Mon argent', en: 'My money' } },
  { id: '2', question: { fr: 'Mon code secret', en: 'My PIN' } },
  { id: '3', question: { fr: 'Internet et appels', en: 'Data and calls' } },
  { id: '4', question: { fr: 'Yondo à l’étranger', en: 'Yondo abroad' } },
  {
    id: '5',
    question: { fr: 'Combien coûte Yondo ?', en: 'What does Yondo cost?' },
    responseType: 'HTML',
    response: {
      fr: '<p>L’application est <b>gratuite</b>. Certaines opérations ont des frais : vous les voyez toujours avant de payer, et dans notre <a href="/zmy/tarifs">calculateur</a>.</p>',
      en: '<p>The app is <b>free</b>. Some transactions have a fee: you always see it before you pay, and in our <a href="/zmy/tarifs">calculator</a>.</p>',
    },
  },
  {
    id: '6',
    question: { fr: 'Je n’ai pas trouvé ma réponse', en: 'I haven’t found my answer' },
    responseType: 'HTML',
    response: {
      fr: '<p>Demandez à <a href="/help/chatbot/">notre assistant</a>, jour et nuit, ou à <a href="/help/dimelo">un conseiller</a>.</p>',
      en: '<p>Ask <a href="/help/chatbot/">our assistant</a>, day and night, or <a href="/help/dimelo">one of our people</a>.</p>',
    },
  },
  {
    id: '11',
    parentId: '1',
    question: { fr: 'J’ai envoyé de l’argent au mauvais numéro', en: 'I’ve sent money to the wrong number' },
    responseType: 'HTML',
    response: {
      fr: '<p>Vous avez <b>48 heures</b> pour l’annuler : ouvrez Money, puis <a href="/zmy/p2p-reversal">Annuler un transfert</a>.</p><p>Si la personne a déjà utilisé l’argent, <a href="tel:100">appelez le 100</a>.</p>',
      en: '<p>You have <b>48 hours</b> to take it back: open Money, then <a href="/zmy/p2p-reversal">Take back a transfer</a>.</p><p>If the money has been used already, <a href="tel:100">call 100</a>.</p>',
    },
  },
  {
    id: '12',
    parentId: '1',
    question: { fr: 'Où retirer de l’argent ?', en: 'Where can I withdraw money?' },
    responseType: 'HTML',
    response: {
      fr: '<p>Chez chaque agent Corvane Money et dans <a href="/agencies/">nos agences</a>. Gardez votre code secret pour vous : l’agent ne le demande jamais.</p>',
      en: '<p>At any Corvane Money agent and in <a href="/agencies/">our stores</a>. Keep your PIN to yourself: agents never ask for it.</p>',
    },
  },
  {
    id: '13',
    parentId: '1',
    question: { fr: 'Combien puis-je envoyer par jour ?', en: 'How much can I send a day?' },
    responseType: 'HTML',
    response: {
      fr: '<p>Jusqu’à 10 000 P par transfert, et 25 000 P par jour.</p>',
      en: '<p>Up to P10,000 at once, and P25,000 a day.</p>',
    },
  },
  {
    id: '21',
    parentId: '2',
    question: { fr: 'J’ai oublié mon code secret', en: 'I’ve forgotten my PIN' },
    responseType: 'HTML',
    response: {
      fr: '<p>Touchez <a href="/account/zmy/forgot-pin">Code secret oublié</a>. Donnez votre date de naissance, votre solde et une de vos dernières opérations : vous recevrez un nouveau code secret.</p>',
      en: '<p>Tap <a href="/account/zmy/forgot-pin">Forgotten PIN</a>. Give your date of birth, your balance and one of your latest transactions, and you’ll receive a new PIN.</p>',
    },
  },
  {
    id: '22',
    parentId: '2',
    question: { fr: 'Mon compte est bloqué', en: 'My account is blocked' },
    responseType: 'HTML',
    response: {
      fr: '<p>Trois codes secrets faux bloquent le compte. Vous pouvez le <a href="/account/zmy/unlock-account">débloquer vous-même</a>.</p>',
      en: '<p>Three wrong PINs block the account. You can <a href="/account/zmy/unlock-account">unblock it yourself</a>.</p>',
    },
  },
  {
    id: '31',
    parentId: '3',
    question: { fr: 'Comment régler internet sur mon téléphone ?', en: 'How do I set up data on my phone?' },
    responseType: 'IMAGE',
    response: { fr: settingsPicture('Nom du point d’accès'), en: settingsPicture('Access point name') },
  },
  {
    id: '32',
    parentId: '3',
    question: { fr: 'Mon forfait est-il fini ?', en: 'Has my bundle run out?' },
    responseType: 'HTML',
    response: {
      fr: '<p>Vous le voyez sur <a href="/telco/">Ma ligne</a>.</p>',
      en: '<p>You can see that under <a href="/telco/">My line</a>.</p>',
    },
  },
  {
    id: '41',
    parentId: '4',
    question: { fr: 'Puis-je payer depuis l’étranger ?', en: 'Can I pay from abroad?' },
    responseType: 'HTML',
    response: {
      fr: '<p>Oui, partout où votre téléphone a internet. Pour y téléphoner, prenez un <a href="/telco/buy-voice-data/travel-packages">forfait voyage</a>.</p>',
      en: '<p>Yes, wherever your phone has internet. For calls, get a <a href="/telco/buy-voice-data/travel-packages">travel bundle</a>.</p>',
    },
  },
];

function settingsPicture(label: string): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="320" height="160" font-family="sans-serif"><rect width="320" height="160" rx="16" fill="#eef2f7"/><text x="24" y="64" font-size="18" fill="#5b6472">${label}</text><text x="24" y="104" font-size="28" font-weight="700" fill="#151a2d">internet.corvane</text></svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}
