/*
 * Serves the shop's catalogue under /market and keeps each visitor's favourites. Most product
 * routes narrow a list by a path id, a search text or a window's rule and hand it to answer, which
 * words the products in the caller's language. Browsing and searching start from LISTED, whereas
 * the feature filter starts from all PRODUCTS. The catalogue lists are built when the module
 * loads; favourites and stock are reached through world.marketplace.
 */
import { type Context, Hono } from 'hono';
import { withSignsKept } from '../../scripts/build/textFiles';
import { normalizeSearchText } from '../../src/core/values/searchText';
import { type ApiEnv, languageOf } from '../calls/guards';
import { categoryAnswer, departmentAnswer, productAnswer } from '../marketplace/answers';
import { findProduct } from '../marketplace/Marketplace';
import { bannerAddress } from '../marketplace/pictures/shopPictures';
import { CATEGORIES, DEPARTMENTS, type Department, PRODUCTS, type Product } from '../marketplace/products';
import { SHOP_TEXTS } from '../marketplace/shopTexts';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';

type Products = readonly Product[];

const LISTED: Products = PRODUCTS.filter(({ isListed }) => isListed);

/** What stands in the window, for the whole shop and for a department. */
const WINDOWS: readonly [all: string, ofDepartment: string, choose: (products: Products) => Products][] = [
  [
    '/promos',
    '/promo/super-category/:id',
    (products) => products.filter(({ article }) => article.promo !== undefined),
  ],
  [
    '/news',
    '/newBrand/super-category/:id',
    (products) => products.filter(({ article }) => article.isNew).reverse(),
  ],
  ['/top-ventes', '/top-ventes-by-superCategory/:id', (products) => [...products].sort(byPopularity)],
];

/** What the shop has: departments, categories, products, and what customers like of them. */
export function shop(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>().basePath('/market');
  // The favourites routes assign to what this returns, so a change lasts only if it is the
  // marketplace's own record and not a copy.
  const visitor = (c: Context<ApiEnv>) => world.marketplace.visitor(c.get('session').customer.msisdn);
  const answer = (c: Context<ApiEnv>, products: Products) =>
    c.json(products.map((product) => productAnswer(product, languageOf(c))));

  router.get('/client-market-place/login', (c) => {
    const { msisdn, shopProfile = null } = c.get('session').customer;
    // Number drops leading zeros: a number ending in 0042 gets the id 42.
    return c.json({ id: Number(msisdn.slice(-4)), profile: shopProfile });
  });

  router.get('/configuration/getValue', (c) => {
    const text = SHOP_TEXTS[c.req.query('key') ?? ''];
    // A key without a text answers null instead of a refusal.
    return c.json({ value: text ? withSignsKept(text[languageOf(c)]) : null });
  });

  router.get('/super-categories/all', (c) =>
    c.json(DEPARTMENTS.map((department) => departmentAnswer(department, languageOf(c)))),
  );
  router.get('/categories/by-super-category/:id', (c) =>
    c.json(
      CATEGORIES.filter(({ department }) => isAskedFor(department, c)).map((category) =>
        categoryAnswer(category, languageOf(c)),
      ),
    ),
  );

  // The link ends in the department's id with a 1 glued on, so department 3 leads to
  // /marketplace/detailed-shop/31.
  const banners = (c: Context<ApiEnv>, departments: readonly Department[]) =>
    c.json(
      departments.map((department) => ({
        id: department.id,
        link: bannerAddress(department, languageOf(c)),
        name: department.banner[languageOf(c)].join('. '),
        redirectlink: `/marketplace/detailed-shop/${department.id}1`,
      })),
    );
  router.get('/images-sliders/all-client', (c) => banners(c, DEPARTMENTS));
  router.get('/sliders-by-superCategory/:id', (c) =>
    banners(
      c,
      DEPARTMENTS.filter((department) => isAskedFor(department, c)),
    ),
  );

  // An id that fits no department gives an empty list, not a refusal.
  const ofDepartment = (c: Context) => LISTED.filter(({ category }) => isAskedFor(category.department, c));
  // Each window's rule serves two routes, the whole shop and one department. It runs before
  // pageOf, so pages are cut from the finished selection. As LISTED itself is passed in, a rule
  // must not change its argument: reverse and sort work in place, which is why they are applied to
  // a filtered or spread copy.
  for (const [all, ofOne, choose] of WINDOWS) {
    router.get(`/products${all}`, (c) => answer(c, pageOf(choose(LISTED), c)));
    router.get(`/products${ofOne}`, (c) => answer(c, pageOf(choose(ofDepartment(c)), c)));
  }
  router.get('/products/bySuperCategory/:id', (c) => answer(c, ofDepartment(c)));
  router.get('/products/byCategory/:id', (c) =>
    answer(
      c,
      LISTED.filter(({ category }) => isAskedFor(category, c)),
    ),
  );

  router.get('/products/search-by-name', (c) => {
    // The wanted text and the product's words go through the same searchable, or they could differ
    // in case alone. Since the category's name is joined to the product's, searching for a
    // category finds its products too.
    const wanted = searchable(c.req.query('name') ?? '');
    const language = languageOf(c);
    const wordsOf = ({ article, category }: Product) => `${article[language][0]} ${category.name[language]}`;
    return answer(
      c,
      LISTED.filter((product) => searchable(wordsOf(product)).includes(wanted)),
    );
  });

  router.get('/products/product/:id', (c) => c.json(productAnswer(productAskedFor(c), languageOf(c))));
  router.get('/products/getStock/:id', (c) => c.json(world.marketplace.stock.get(productAskedFor(c))));

  router.get('/products/features/:id', (c) => {
    const product = productAskedFor(c);
    const { colours = [], sizes = {} } = product.article;
    // Features without values are dropped before the ids are given out, so a product that has
    // colours but no sizes gets its colours as id 1. The values go out as one text with | between
    // them.
    const features = [
      { label: SIZE[languageOf(c)], items: Object.keys(sizes) },
      { label: COLOUR, items: colours },
    ].filter(({ items }) => items.length);
    return c.json(
      features.map((feature, index) => ({ ...feature, id: index + 1, items: feature.items.join('|') })),
    );
  });

  router.post('/products/do-filter-product', async (c) => {
    const { categoryId, features, page, size } = await c.req.json();
    // Every wanted feature has to match, and an empty list lets the whole category through. Any
    // label other than COLOUR is taken to mean the size, which is why the size label can be
    // translated while COLOUR has to stay the same in every language.
    const found = PRODUCTS.filter(
      (product) =>
        product.category.id === categoryId &&
        features.every(
          ({ label, value }: { label: string; value: string }) =>
            (label === COLOUR ? product.colour : product.size) === value,
        ),
    );
    // Pages count from 0: page 2 of size 10 holds the products at positions 20 to 29.
    return answer(c, found.slice(page * size, (page + 1) * size));
  });

  router.get('/products/getFavorite', (c) => answer(c, visitor(c).favorites));
  router.post('/products/addFavorite', async (c) => {
    const product = findProduct((await c.req.json()).productId);
    if (!product) throw NO_SUCH_PRODUCT;
    const own = visitor(c);
    // Taking the product out before putting it in front keeps it from appearing twice; adding it
    // again moves it to the top. Products are compared by identity, so findProduct has to return
    // the same object for an id each time.
    own.favorites = [product, ...own.favorites.filter((each) => each !== product)];
    return c.json({ responseStatus: 'OK', message: 'OK' });
  });
  router.get('/products/deleteFavorite/:id', (c) => {
    const own = visitor(c);
    const unwanted = productAskedFor(c);
    // Removing a product that isn't a favourite changes nothing and still answers OK; only an id
    // without a product is refused.
    own.favorites = own.favorites.filter((each) => each !== unwanted);
    return c.json({ responseStatus: 'OK' });
  });

  return router;
}

/** The app knows a feature of this name by heart, in every language. */
const COLOUR = 'Couleur';
const SIZE = { fr: 'Taille', en: 'Size' };

function productAskedFor(c: Context): Product {
  const product = findProduct(c.req.param('id'));
  if (!product) throw NO_SUCH_PRODUCT;
  return product;
}

function isAskedFor({ id }: { id: number }, c: Context): boolean {
  // The id becomes text rather than the parameter a number, so "07" doesn't match 7.
  return String(id) === c.req.param('id');
}

function pageOf(products: Products, c: Context): Products {
  const { page = 0, size = 20 } = c.req.query();
  // Query values are text, hence a Number around each. Without any, the first 20 products are
  // returned; a page past the end is empty.
  return products.slice(Number(page) * Number(size), (Number(page) + 1) * Number(size));
}

/** Any order will do that mixes the shelves and stays the same. */
function byPopularity(one: Product, other: Product): number {
  // The remainder scatters neighbouring ids: 1, 2 and 3 score 37, 74 and 10, so 3 comes first,
  // then 1, then 2. Ids that are 101 apart score the same and keep their order, because the sort
  // is stable.
  return ((one.id * 37) % 101) - ((other.id * 37) % 101);
}

function searchable(text: string): string {
  return normalizeSearchText(text.toLowerCase());
}

export const NO_SUCH_PRODUCT = new Refusal(
  'NO_SUCH_PRODUCT',
  { fr: 'Cet article n’est plus en vente.', en: 'This product is no longer sold.' },
  404,
);

export const PRICE_CHANGED = new Refusal('PRICE_CHANGED', {
  fr: 'Le prix vient de changer. Recommencez pour voir le nouveau.',
  en: 'The price has just changed. Try again to see the new one.',
});
