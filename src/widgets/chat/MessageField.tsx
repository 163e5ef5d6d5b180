import { type Signal, useSignal } from '@preact/signals';
import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { isBlankText } from '../../core/values/hasLength';
import { AppTextField } from '../fields/AppTextField';
import { HeaderButton } from '../frames/HeaderButton';
import styles from './MessageField.module.css';

interface MessageFieldProps {
  hint?: string;
  /** Answering false, it gives the text back to the field. Without one nobody listens yet. */
  onSend?: (text: string) => unknown;
  /** Keeps what is typed while something else stands in the field's place. */
  draft?: Signal<string>;
  /** Takes the place of the button for as long as there is nothing to send. */
  children?: ComponentChildren;
}

/** Only its button sends: on many phones "enter" lies where the thumb comes by mistake. */
export function MessageField({ hint = translate('CHAT.HINT'), onSend, draft, children }: MessageFieldProps) {
  const own = useSignal('');
  const text = draft ?? own;
  const isEmpty = isBlankText(text.value);
  const send = async () => {
    const message = text.value.trim();
    text.value = '';
    const hasGone = await onSend?.(message);
    if (hasGone === false && !text.value) text.value = message;
  };
  return (
    <div class={styles.field}>
      <AppTextField label="" hint={hint} value={text} lines={2} />
      {(isEmpty && children) || (
        <HeaderButton
          icon="corvane-transfert"
          label={translate('CHAT.SEND')}
          onTap={isEmpty || !onSend ? undefined : send}
        />
      )}
    </div>
  );
}
