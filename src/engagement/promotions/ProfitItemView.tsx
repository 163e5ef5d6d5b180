import type { ComponentChild, ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { SectionTitle } from '../../widgets/sections/SectionTitle';
import { SideStrip } from '../../widgets/sections/SideStrip';
import styles from './ProfitItemView.module.css';

export interface ProfitItemViewProps {
  items: readonly ComponentChild[];
  title?: ComponentChildren;
  hideTitle?: boolean;
  /** Two columns in place of a row that scrolls sideways. */
  isGrid?: boolean;
  /** An only item takes the whole width. */
  widensSingle?: boolean;
}

/** What the customer can gain from, side by side. */
export function ProfitItemView(props: ProfitItemViewProps) {
  const { items, title = translate('I_PROFIT'), hideTitle, isGrid, widensSingle } = props;
  const isAlone = widensSingle && items.length === 1;
  const rows = items.map((item, index) => (
    <li key={index} class={styles.item}>
      {item}
    </li>
  ));
  return (
    <section>
      {!hideTitle && <SectionTitle title={title} />}
      {isAlone && items[0]}
      {!isAlone && (isGrid ? <ul class={styles.grid}>{rows}</ul> : <SideStrip>{rows}</SideStrip>)}
    </section>
  );
}
