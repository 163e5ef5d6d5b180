import type { Ground } from './pictures/drawPicture';
import type { Article, Shelf, ShelfCategory } from './Shelf';
import { DIGITAL } from './shelves/digital';
import { EVENTS } from './shelves/events';
import { FASHION } from './shelves/fashion';
import { FOOD } from './shelves/food';
import { HOME } from './shelves/home';
import { PHONES } from './shelves/phones';

export interface Department extends Shelf {
  id: number;
}

export interface Category extends ShelfCategory {
  id: number;
  department: Department;
}

/** What can be bought: an article, in one of its colours and sizes. */
export interface Product {
  id: number;
  category: Category;
  article: Article;
  colour?: string;
  size?: string;
  price: number;
  ground: Ground;
  /** Lists show an article once for each colour; its other sizes are found by choosing them. */
  isListed: boolean;
}

const GROUNDS: readonly Ground[] = ['peach', 'mint', 'sky', 'sand', 'lilac'];

export const DEPARTMENTS: readonly Department[] = [PHONES, FASHION, HOME, FOOD, DIGITAL, EVENTS].map(
  (shelf, index) => ({ ...shelf, id: index + 1 }),
);

export const CATEGORIES: readonly Category[] = DEPARTMENTS.flatMap((department) =>
  department.categories.map((category, index) => ({
    ...category,
    department,
    id: department.id * 10 + index + 1,
  })),
);

export const PRODUCTS: readonly Product[] = CATEGORIES.flatMap((category) =>
  category.articles.flatMap((article) =>
    variantsOf(article).map((variant) => ({ ...variant, article, category })),
  ),
).map((product, index, all) => ({
  ...product,
  id: product.article.id ?? 101 + index,
  ground: product.article.ground ?? GROUNDS[pictureIndex(all, index) % GROUNDS.length]!,
}));

/** All sizes of a colour share one picture: by it the app keeps the colour when a size is chosen. */
function pictureIndex(all: readonly Pick<Product, 'isListed'>[], index: number): number {
  return all.slice(0, index + 1).findLastIndex(({ isListed }) => isListed);
}

/** What a customer pays for one. */
export function salePrice({ article, price }: Product): number {
  return article.promo ?? price;
}

function variantsOf({ colour, colours, sizes, price }: Article) {
  const eachColour: readonly (string | undefined)[] = colours ?? [colour];
  const eachSize: readonly (readonly [string | undefined, number])[] = sizes
    ? Object.entries(sizes)
    : [[undefined, price]];
  return eachColour.flatMap((colour) =>
    eachSize.map(([size, price], index) => ({ colour, size, price, isListed: index === 0 })),
  );
}
