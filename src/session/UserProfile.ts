import type { DataMap } from '../core/StoreData';
import { fieldsOf } from '../core/values/isRecord';

export interface UserOffer {
  name: string;
  type: string | null;
  code: string | null;
  clientCode: string | null;
}

export interface UserInfo {
  id: string | null;
  firstName: string;
  lastName: string;
  birthDate: Date | null;
  /** The numbers attached to the customer. */
  numbers: readonly string[];
  cardType: string | null;
  cardId: string | null;
  attachedLines: readonly unknown[];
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
export function userProfileFromJson(source: unknown): UserProfile {
  const given = fieldsOf(source);
  return {
    msisdn: textOf(given.msisdn) ?? '',
    info: readUserInfo(fieldsOf(given.info)),
    offer: given.offer ? readUserOffer(fieldsOf(given.offer)) : null,
    puk: textOf(given.puk) ?? '',
    zmyGrade: textOf(given.zmyGrade) ?? '',
    class: textOf(given.class) ?? 'CQL',
  };
}

function readUserInfo(info: DataMap): UserInfo {
  const card = fieldsOf(info.individualIdentification);
  return {
    id: textOf(info.id) ?? '',
    firstName: textOf(info.firstname ?? info.firstName) ?? '',
    lastName: textOf(info.lastname ?? info.lastName) ?? '',
    birthDate: dateOf(info.birthDate),
    numbers: listOf(info.numbers).map(String),
    cardType: textOf(card.cardType ?? info.cardType),
    cardId: textOf(card.cardId ?? info.cardId),
    attachedLines: [],
  };
}

function readUserOffer(offer: DataMap): UserOffer {
  return {
    name: textOf(offer.offerName ?? offer.name) ?? '',
    type: textOf(offer.offerType ?? offer.type),
    code: textOf(offer.offerId ?? offer.offerCode ?? offer.code),
    clientCode: textOf(offer.clientCode) ?? '',
  };
}

function listOf(value: unknown): readonly unknown[] {
  return Array.isArray(value) ? value : [];
}

function textOf(value: unknown): string | null {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : null;
}

function dateOf(value: unknown): Date | null {
  const date = new Date(textOf(value) ?? '');
  return Number.isNaN(date.getTime()) ? null : date;
}
