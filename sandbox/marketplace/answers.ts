/*
 * Turns the shop's records into the plain objects that are sent out, in one language at a time.
 * Departments, categories and products each carry their picture as an address and the same pair of
 * flags for their type. Carts, orders and receipts start from the full product answer and only
 * lengthen its name. Nothing is stored here, but the date of an event is worked out from the clock
 * at each call, so a product's answer can change overnight.
 */
import type { Texts } from '../world/Refusal';
import { pictureAddress } from './pictures/shopPictures';
import type { Category, Department, Product } from './products';
import type { EventTime } from './Shelf';

type Language = keyof Texts;

/**
 * A ticket sets neither flag, so only the type tells it from the other two.
 */
const FLAGS = {
  PHYSICAL: { physical: true, sva: false },
  SVA: { physical: false, sva: true },
  TICKET: { physical: false, sva: false },
};

export function departmentAnswer({ id, name, type, drawing }: Department, language: Language): object {
  const image = pictureAddress({ drawing, ground: 'sand' });
  return { id, label: name[language], image, type, ...FLAGS[type] };
}

export function categoryAnswer({ id, name, drawing, department }: Category, language: Language): object {
  const image = pictureAddress({ drawing, ground: 'peach', isWide: true });
  return { id, label: name[language], image, type: department.type, ...FLAGS[department.type] };
}

export function productAnswer({ article, category, ...product }: Product, language: Language) {
  const { department, seller } = category;
  const [name, description] = article[language];
  const { drawing, promo, isNew = false, event } = article;
  const isWide = department.type !== 'PHYSICAL';
  // The full price stays in `price` and the reduced one goes beside it. A promo of 0 still counts
  // as one, because it is compared with undefined.
  return {
    id: product.id,
    name,
    description,
    price: product.price,
    promoprice: promo ?? null,
    promo: promo !== undefined,
    newBrand: isNew,
    image: pictureAddress({ drawing, ground: product.ground, colour: product.colour, isWide }),
    typeProduct: department.type,
    category: { id: category.id, label: category.name[language] },
    superCategory: department.name[language],
    superCategoryId: department.id,
    livreur: 'PARTNER',
    partner: { id: category.id, companyName: seller, value: seller },
    dateTicket: event?.when ? eventDate(event.when) : null,
    lieu: event?.place?.[language] ?? null,
    isPack: false,
    ...FLAGS[department.type],
  };
}

/** What customers read of the colours to choose from. */
const COLOURS: Readonly<Record<string, Texts>> = {
  '#22356b': { fr: 'bleu nuit', en: 'navy' },
  '#2d7fa8': { fr: 'bleu', en: 'blue' },
  '#2e8b63': { fr: 'vert', en: 'green' },
  '#5b4aa3': { fr: 'violet', en: 'purple' },
  '#7a2e6b': { fr: 'prune', en: 'plum' },
  '#c24e00': { fr: 'rouille', en: 'rust' },
  '#ff6600': { fr: 'orange', en: 'orange' },
};

/** In a cart, an order or a receipt: nobody sees any more which colour and size were chosen. */
export function orderedAnswer(product: Product, language: Language) {
  const answer = productAnswer(product, language);
  const { article, colour = '', size } = product;
  // Only an article with several colours names one: the T-shirt becomes "Sun T-shirt, orange, M",
  // the Serowe shirt keeps its bare name. A colour missing from COLOURS is left out.
  const shade = article.colours && COLOURS[colour]?.[language];
  return { ...answer, name: [answer.name, shade, size].filter(Boolean).join(', ') };
}

const DAY_MS = 86_400_000;
/** The weekday on which days are counted from. */
const FIRST_WEEKDAY = new Date(0).getUTCDay();

/**
 * An event keeps its day until that is over, whenever the sandbox was started. The hour is that of the place, whatever the
 * end of the text says.
 */
export function eventDate({ weekday, everyWeeks, hour }: EventTime): string {
  const now = new Date();
  // The local calendar day, put through `Date.UTC`, gives a whole number of days; local midnight
  // itself would leave a fraction wherever the zone isn't UTC.
  const today = Date.UTC(now.getFullYear(), now.getMonth(), now.getDate()) / DAY_MS;
  const first = (weekday - FIRST_WEEKDAY + 7) % 7;
  const interval = everyWeeks * 7;
  // Rounding up keeps today when today is the day. For Saturday (6) every 2 weeks, `first` is (6 -
  // 4 + 7) % 7 = 2; on 3 March 2027, day 20880, 20878 / 14 rounds up to 1492, which gives day
  // 20890, 13 March.
  const day = first + Math.ceil((today - first) / interval) * interval;
  const date = new Date(day * DAY_MS).toISOString().slice(0, 10);
  return `${date}T${String(hour).padStart(2, '0')}:00:00.000+0000`;
}
