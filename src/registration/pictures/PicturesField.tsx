import { useEffect, useRef } from 'preact/hooks';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import type { PictureList } from './PictureList';
import styles from './PicturesField.module.css';
import { PictureTiles } from './PictureTiles';
import { showPictureSheet } from './showPictureSheet';

interface PicturesFieldProps {
  label: string;
  /** How many are needed. */
  note?: string;
  list: PictureList;
  onTake: () => unknown;
}

export function PicturesField({ label, note, list, onTake }: PicturesFieldProps) {
  const field = useRef<HTMLDivElement>(null);
  const { count } = list;
  const shownBefore = useRef(count);
  useEffect(() => {
    if (count > shownBefore.current) field.current?.scrollIntoView({ block: 'nearest' });
    shownBefore.current = count;
  }, [count]);
  return (
    <div ref={field} class={styles.field} data-toast-tells>
      <ActionButton
        label={label}
        icon={<AppIcon name="camera" size={20} />}
        onTap={() => showPictureSheet({ title: label, list, onTake })}
      />
      {note && <p class={styles.note}>{note}</p>}
      <PictureTiles list={list} />
    </div>
  );
}
