import { imageFromSource } from '../../../widgets/images/imageFromSource';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import { discoveredCategory } from '../products/Category';
import type { MarketplaceHomeStore } from './MarketplaceHomeStore';
import styles from './SuperCategoryChooser.module.css';

/** The shop's departments, side by side. */
export function SuperCategoryChooser({ home }: { home: MarketplaceHomeStore }) {
  const { value = [], isLoading } = home.superCategories;
  const isFirstTime = isLoading && !value.length;
  return (
    <div class={styles.chips}>
      {[discoveredCategory(), ...value].map((category) => (
        <button
          key={category.id}
          type="button"
          class={styles.chip}
          aria-pressed={category.id === home.selectedId.value}
          onClick={({ currentTarget }) => {
            currentTarget.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'center' });
            home.select(category);
          }}
        >
          {category.image && imageFromSource(category.image, { width: 28, height: 28, fit: 'cover' })}
          {category.label}
        </button>
      ))}
      {isFirstTime && <SkeletonBox width={240} height={44} radius={22} />}
    </div>
  );
}
