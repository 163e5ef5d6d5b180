import type { ComponentChildren } from 'preact';
import { type AppBottomSheetOptions, showAppBottomSheet } from './showAppBottomSheet';
import styles from './showMessageSheet.module.css';

type SheetOptions = Pick<
  AppBottomSheetOptions,
  'okLabel' | 'cancelLabel' | 'onOk' | 'onCancel' | 'buttons' | 'isDismissible'
>;

interface MessageSheetOptions extends SheetOptions {
  title: string;
  image?: ComponentChildren;
  /** For a message that can't be passed by: it stays on top, and the back gesture leaves the app. */
  isForced?: boolean;
}

/** An illustrated message: plain words, or paragraphs of its own. Answers true for the continue button, false however else it ends. */
export function showMessageSheet(
  message: ComponentChildren,
  { title, image, isForced = false, isDismissible = !isForced, ...options }: MessageSheetOptions,
): Promise<boolean> {
  const content = (
    <div class={styles.message}>
      {image}
      <h2>{title}</h2>
      {typeof message === 'string' ? <p>{message}</p> : message}
    </div>
  );
  return showAppBottomSheet(content, {
    ...options,
    label: title,
    isForced,
    draggable: isDismissible,
    isDismissible,
    mayGoBack: () => {
      if (isForced) window.close();
      return !isForced;
    },
  });
}
