import type { ComponentChildren } from 'preact';
import { type AppBottomSheetOptions, showAppBottomSheet } from './showAppBottomSheet';
import styles from './showMessageSheet.module.css';

type SheetOptions = Pick<AppBottomSheetOptions, 'okLabel' | 'cancelLabel' | 'onOk' | 'onCancel' | 'buttons'>;

export interface MessageSheetOptions extends SheetOptions {
  title: string;
  image?: ComponentChildren;
  /** Off for a message that can't be passed by: the sheet stays, and the back gesture leaves the app. */
  draggable?: boolean;
}

/** An illustrated message. Answers true for the continue button, false however else it ends. */
export function showMessageSheet(
  message: string,
  { title, image, draggable = true, ...options }: MessageSheetOptions,
): Promise<boolean> {
  const content = (
    <div class={styles.message}>
      {image}
      <h2>{title}</h2>
      <p>{message}</p>
    </div>
  );
  return showAppBottomSheet(content, {
    ...options,
    label: title,
    draggable,
    isDismissible: draggable,
    mayGoBack: () => {
      if (!draggable) window.close();
      return draggable;
    },
  });
}
