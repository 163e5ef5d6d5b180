import type { Loaded } from '../../../backend/Loaded';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { SectionTitle } from '../../../widgets/sections/SectionTitle';
import { useLoadedAgain } from '../../../widgets/stack/useLoadedAgain';
import { ShopPicture } from '../cards/ShopPicture';
import type { Category } from '../products/Category';
import styles from './CategoriesStrip.module.css';

/** The shelves of a super-category. */
export function CategoriesStrip({ categories }: { categories: Loaded<readonly Category[]> }) {
  useLoadedAgain(categories);
  if (!categories.value?.length) return null;
  return (
    <section>
      <SectionTitle title={translate('MARKETPLACE.CATEGORIES')} />
      <ul class={styles.strip}>
        {categories.value.map((category) => (
          <li key={category.id}>
            <button type="button" class={styles.category} onClick={() => openCategory(category)}>
              <ShopPicture source={category.image ?? ''} ratio={1.6} />
              <span>{category.label}</span>
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}

export function openCategory(category: Category): Promise<unknown> {
  return openRoute(`/marketplace/detailed-shop/${category.id}`, { arguments: category });
}
