import type { Texts } from '../world/Refusal';
import { pictureAddress } from './pictures/shopPictures';
import type { Category, Department, Product } from './products';

type Language = keyof Texts;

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

/** In a cart or an order: nobody sees any more which size was chosen. */
export function orderedAnswer(product: Product, language: Language) {
  const answer = productAnswer(product, language);
  return { ...answer, name: [answer.name, product.size].filter(Boolean).join(', ') };
}

/** The hour is that of the place, whatever the end of the text says. */
export function eventDate({ inDays, hour }: { inDays: number; hour: number }): string {
  const day = new Date();
  day.setDate(day.getDate() + inDays);
  const date = [day.getFullYear(), day.getMonth() + 1, day.getDate()].map((part) =>
    String(part).padStart(2, '0'),
  );
  return `${date.join('-')}T${String(hour).padStart(2, '0')}:00:00.000+0000`;
}
