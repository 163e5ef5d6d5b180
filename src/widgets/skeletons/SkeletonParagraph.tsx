import { SkeletonBox } from './SkeletonBox';
import { SkeletonShimmer } from './SkeletonShimmer';
import styles from './skeletons.module.css';

interface SkeletonParagraphProps {
  lines?: number;
  lineHeight?: number;
  spacing?: number;
}

/** As uneven as the lines of a text; always the same, so that nothing jumps when the page is drawn again. */
const WIDTHS = ['100%', '84%', '92%', '62%'];

export function SkeletonParagraph({ lines = 3, lineHeight = 12, spacing = 10 }: SkeletonParagraphProps) {
  return (
    <SkeletonShimmer>
      <div class={styles.paragraph} style={{ gap: `${spacing}px` }}>
        {Array.from({ length: lines }, (_, line) => (
          <SkeletonBox key={line} width={WIDTHS[line % WIDTHS.length]} height={lineHeight} />
        ))}
      </div>
    </SkeletonShimmer>
  );
}
