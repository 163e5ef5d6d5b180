import type { Texts } from '../world/Refusal';

/** The shop's menu, in place of the app's own. Whoever has one of the profiles sees an entry; without any, everybody does. */
const MENU = JSON.stringify([
  { key: 'MY_TICKETS', deeplink: 'my-tickets' },
  { key: 'MY_SERVICES', deeplink: 'digital-services' },
  { key: 'MY_DELIVERY_ADDRESSES', deeplink: 'adress-delivery' },
  { key: 'MY_FAVORITE', deeplink: 'favorite-product' },
  { key: 'NUMBER_DELIVERY', deeplink: 'number-delivery' },
  { key: 'MY_ORDER', deeplink: 'my-order' },
  { key: 'TICKET_VALIDATION', deeplink: 'qrcode-validation', profile: ['LIVREUR', 'CONTROLEUR'] },
  { key: 'CGU', deeplink: 'shop-legal' },
  { key: 'VIEW_CGU', deeplink: 'shop-cgu' },
  { key: 'DELIVERY_ITINERARY.TITLE', deeplink: 'delivery-itinerary', profile: ['LIVREUR'] },
]);

/** What the operator writes for the whole shop, by the name of its setting. */
export const SHOP_TEXTS: Readonly<Record<string, Texts>> = {
  MP_MENU_SERVICES: { fr: MENU, en: MENU },
  CGUV: {
    fr: `<h2>Commander</h2><p>Les prix sont en pula, taxes comprises. Une commande est ferme dès qu’elle est payée ; vous pouvez l’annuler tant qu’elle n’est pas partie.</p><h2>Recevoir</h2><p>Les articles arrivent chez vous ou dans l’agence de votre choix. Les frais s’affichent avant le paiement.</p><h2>Changer d’avis</h2><p>Vous avez <b>14 jours</b> pour rendre un article dans son emballage. Les produits frais, les billets et les services numériques déjà ouverts ne sont pas repris.</p><h2>Une question ?</h2><p><a href="tel:100">Appelez le 100</a>, tous les jours de 7 h à 21 h.</p>`,
    en: `<h2>Ordering</h2><p>Prices are in pula and include tax. An order is final once it is paid; you can cancel it until it leaves.</p><h2>Delivery</h2><p>Products come to your home or to the store of your choice. You see the fee before you pay.</p><h2>Changing your mind</h2><p>You have <b>14 days</b> to return a product in its packaging. Fresh food, tickets and digital services that you have opened can’t be returned.</p><h2>Any questions?</h2><p><a href="tel:100">Call 100</a>, every day from 7 am to 9 pm.</p>`,
  },
  ILM: {
    fr: `<p>La boutique Yondo appartient à <b>Corvane Botswana</b>, Main Mall, Gaborone.</p><p>Chaque article est vendu par le partenaire qui est nommé sur sa page. Corvane reçoit votre paiement et suit votre commande.</p><p>Vos données servent à livrer vos commandes, et à rien d’autre.</p>`,
    en: `<p>The Yondo shop belongs to <b>Corvane Botswana</b>, Main Mall, Gaborone.</p><p>Each product is sold by the partner named on its page. Corvane takes your payment and follows your order.</p><p>Your details are used to deliver your orders, and for nothing else.</p>`,
  },
};
