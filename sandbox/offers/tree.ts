import type { Texts } from '../world/Refusal';
import { FAMILIES } from './families';
import type { Family, Group, Offer } from './Offer';

type Language = keyof Texts;

/** A group or an offer with its place in the tree. */
interface Node {
  id: number;
  parentId: number | null;
  weight: number;
  family: Family;
  content: Group | Offer;
}

type OfferNode = Node & { content: Offer };

const NODES: Node[] = [];
for (const family of FAMILIES) grow(family, family.members, null);

function grow(family: Family, members: Group['members'], parentId: number | null): void {
  for (const [weight, content] of members.entries()) {
    const id = NODES.length + 1;
    NODES.push({ id, parentId, weight, family, content });
    if ('members' in content) grow(family, content.members, id);
  }
}

export function nodesTagged(tags: string): Node[] {
  return NODES.filter(({ family, parentId }) => family.tags === tags && parentId === null);
}

export function nodesUnder(parent: number): Node[] {
  return NODES.filter(({ parentId }) => parentId === parent);
}

/** The offer behind a purchase code, if that is the code for who pays and for whom. */
export function offerBoughtWith(
  code: string,
  fromAirtime: boolean,
  forOneself: boolean,
): (Offer & Pick<Family, 'soldBy'>) | undefined {
  const node = NODES.filter(isOffer).find((each) => codeOf(each, fromAirtime, forOneself) === code);
  return node && { ...node.content, soldBy: node.family.soldBy };
}

/** By what it lends: pula, or megabytes. */
export function findLoan(type: string, amount: string): Offer | undefined {
  const loans = nodesTagged(`TELCO,BOLANU,SERVICE,${type}`).filter(isOffer);
  return loans.find(({ content }) => content.more?.amount === amount)?.content;
}

function isOffer(node: Node): node is OfferNode {
  return 'price' in node.content;
}

/** Pairs in one text, as the back end keeps them. */
export function nodeAnswer(node: Node, language: Language): object {
  const { id, parentId, weight, family, content } = node;
  const say = (text: Texts | string) => (typeof text === 'string' ? text : text[language]);
  const common = { id, parentId, weight, state: 'ENABLED', tags: family.tags };
  if ('members' in content) {
    const name = say(content.name);
    return { ...common, title: name, data: pairs({ type: name }), action: '' };
  }
  const more = Object.entries(content.more ?? {}).map(([key, text]) => [key, say(text)]);
  const { title = String(content.price), ...fields } = {
    ...fieldsOf(content, language),
    ...Object.fromEntries(more),
  };
  return { ...common, title, data: pairs(fields), action: pairs({ ipp: allCodesOf(node as OfferNode) }) };
}

function fieldsOf({ price, fee, days, gives }: Offer, language: Language): Record<string, string> {
  const megabytes = gives.data ?? gives.nightData ?? gives.travelData ?? gives.homeData;
  const minutes = gives.calls ?? gives.travelCalls;
  const volume = megabytes && volumeText(megabytes, language);
  return {
    price: String(price),
    amount: String(price),
    ...(fee && { fees: String(fee) }),
    validity: String(days),
    validity_type: days > 1 ? 'DAYS' : 'DAY',
    ...(volume && { data: volume, quantity: volume }),
    ...(minutes && { voice: `${minutes} min` }),
    ...(gives.messages && { sms: String(gives.messages) }),
  };
}

export function volumeText(megabytes: number, language: Language): string {
  const letter = language === 'fr' ? 'o' : 'B';
  if (megabytes < 1024) return `${megabytes} M${letter}`;
  return `${(megabytes / 1024).toLocaleString(language)} G${letter}`;
}

function pairs(fields: Readonly<Record<string, string>>): string {
  return Object.entries(fields)
    .map(([key, text]) => `${key}:${text.replace(/[;:]/g, '\\$&')}`)
    .join(';');
}

function allCodesOf(node: OfferNode): string {
  const style = node.family.codes;
  if (style === 'one') return codeOf(node, true, true);
  const codesOf = (fromAirtime: boolean) =>
    [true, ...(style === '__|' ? [false] : [])].map((forOneself) => codeOf(node, fromAirtime, forOneself));
  return [true, false].map((fromAirtime) => codesOf(fromAirtime).join('|')).join(style.replace('|', ''));
}

function codeOf({ id, family: { codes } }: Node, fromAirtime: boolean, forOneself: boolean): string {
  const payer = codes === 'one' ? '' : fromAirtime ? 'A' : 'M';
  const receiver = codes === '__|' && !forOneself ? 'X' : '';
  return `B${id}${payer}${receiver}`;
}
