import { type Fields, fieldsOf, textOf, textsOf } from '../core/values/fieldReaders';
import { mainClass } from './isMainClass';

interface UserOffer {
  name: string;
  type: string | null;
  code: string | null;
  clientCode: string | null;
}

interface UserInfo {
  id: string | null;
  firstName: string;
  lastName: string;
  birthDate: Date | null;
  /** The numbers attached to the customer. */
  numbers: readonly string[];
  cardType: string | null;
  cardId: string | null;
}

export interface UserProfile {
  msisdn: string;
  info: UserInfo;
  offer: UserOffer | null;
  puk: string | null;
  /** The grade of the money account. */
  zmyGrade: string | null;
  class: string;
}

/** Reads the back end's customer record as well as the form in which the app stores it. */
export function readUserProfile(source: unknown): UserProfile {
  const given = fieldsOf(source);
  return {
    msisdn: textOf(given.msisdn) ?? '',
    info: readUserInfo(fieldsOf(given.info)),
    offer: given.offer ? readUserOffer(fieldsOf(given.offer)) : null,
    puk: textOf(given.puk) ?? '',
    zmyGrade: textOf(given.zmyGrade) ?? '',
    class: textOf(given.class) ?? mainClass(),
  };
}

function readUserInfo(info: Fields): UserInfo {
  const card = fieldsOf(info.individualIdentification);
  return {
    id: textOf(info.id) ?? '',
    firstName: textOf(info.firstname ?? info.firstName) ?? '',
    lastName: textOf(info.lastname ?? info.lastName) ?? '',
    birthDate: dayOf(info.birthDate),
    numbers: textsOf(info.numbers),
    cardType: textOf(card.cardType ?? info.cardType) ?? null,
    cardId: textOf(card.cardId ?? info.cardId) ?? null,
  };
}

function readUserOffer(offer: Fields): UserOffer {
  return {
    name: textOf(offer.offerName ?? offer.name) ?? '',
    type: textOf(offer.offerType ?? offer.type) ?? null,
    code: textOf(offer.offerId ?? offer.offerCode ?? offer.code) ?? null,
    clientCode: textOf(offer.clientCode) ?? '',
  };
}

/** A day without its time is kept as it is in UTC. */
function dayOf(value: unknown): Date | null {
  const date = new Date(textOf(value) ?? '');
  return Number.isNaN(date.getTime()) ? null : date;
}
