import type { ComponentChildren } from 'preact';
import { AppIcon, type IconName } from '../../../widgets/icons/AppIcon';
import styles from './PickCards.module.css';

interface PickCardsProps<T> {
  /** What is chosen here, for those who can't see it. */
  label: string;
  items: readonly T[];
  keyOf: (item: T) => string;
  pickedKey: string | undefined;
  onPick: (item: T) => void;
  children: (item: T) => ComponentChildren;
}

/** Cards to choose one from. Each of them holds `CardFacts`. */
export function PickCards<T>({ label, items, keyOf, pickedKey, onPick, children }: PickCardsProps<T>) {
  return (
    <fieldset class={styles.cards} aria-label={label}>
      {items.map((item) => (
        <label key={keyOf(item)} class={styles.card}>
          <input
            type="radio"
            name={label}
            checked={keyOf(item) === pickedKey}
            onChange={() => onPick(item)}
          />
          {children(item)}
        </label>
      ))}
    </fieldset>
  );
}

/** A card on its own, such as the one that was chosen. */
export function FactCard({ children }: { children: ComponentChildren }) {
  return <div class={styles.card}>{children}</div>;
}

export interface Fact {
  icon: IconName;
  /** "1 GB"; nothing where this card holds none of what the others do. */
  text?: string;
  note?: string;
}

interface CardFactsProps {
  /** Stand in columns, so that the cards can be compared. */
  facts: readonly Fact[];
  validity?: string;
  price: string;
}

export function CardFacts({ facts, validity, price }: CardFactsProps) {
  return (
    <>
      <span class={styles.facts}>
        {facts.map(({ icon, text, note }, column) => (
          <span key={column} class={styles.fact}>
            <AppIcon name={icon} size={16} />
            <span>
              <b>{text ?? '–'}</b>
              {text && note && <small>{note}</small>}
            </span>
          </span>
        ))}
      </span>
      <span class={styles.validity}>{validity}</span>
      <strong class={styles.price}>{price}</strong>
    </>
  );
}
