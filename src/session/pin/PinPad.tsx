import type { ComponentChildren } from 'preact';
import { useEffect } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { Spoken } from '../../widgets/Spoken';
import { useOnTop } from '../../widgets/stack/useOnTop';
import styles from './PinPad.module.css';
import type { PinPadStore } from './PinPadStore';

/** Ten digits, a key that erases and one that confirms. What is typed shows as dots, and stands nowhere in the page. */
export function PinPad({ pad, children }: { pad: PinPadStore; children?: ComponentChildren }) {
  useKeyboard(pad);
  return (
    <>
      <PinDots pad={pad} />
      {children}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: a tapped key takes no focus, or "enter" would press it once more */}
      <div class={styles.keys} onMouseDown={(event) => event.preventDefault()}>
        {pad.digits.map((digit) => (
          <button key={digit} type="button" class={styles.key} onClick={() => pad.press(digit)}>
            {digit}
          </button>
        ))}
        <button
          type="button"
          class={styles.key}
          aria-label={translate('PIN_PAD.ERASE')}
          onClick={() => pad.erase()}
        >
          <AppIcon name="backspace" />
        </button>
        <button type="button" class={styles.confirm} onClick={() => pad.submitPinIfComplete()}>
          {translate('PIN_PAD.OK')}
        </button>
      </div>
    </>
  );
}

function PinDots({ pad }: { pad: PinPadStore }) {
  const typed = pad.typedCount.value;
  const slots = pad.slotCount.value;
  return (
    <div class={styles.dots}>
      {Array.from({ length: slots }, (_, slot) => (
        <i key={slot} class={slot < typed ? styles.filled : ''} />
      ))}
      <Spoken isNews>{translate('PIN_PAD.TYPED', { params: { typed, slots } })}</Spoken>
    </div>
  );
}

/** Whoever has a keyboard types on it, wherever the digits lie. A key that was reached by Tab keeps its own "enter". */
function useKeyboard(pad: PinPadStore): void {
  const isOnTop = useOnTop();
  useEffect(() => {
    if (!isOnTop) return;
    const type = ({ key, repeat, ctrlKey, altKey, metaKey, target }: KeyboardEvent) => {
      if (repeat || ctrlKey || altKey || metaKey) return;
      if (/^\d$/.test(key)) pad.press(key);
      else if (key === 'Backspace') pad.erase();
      else if (key === 'Enter' && !(target as Element).closest('button')) pad.submitPinIfComplete();
    };
    document.addEventListener('keydown', type);
    return () => document.removeEventListener('keydown', type);
  }, [pad, isOnTop]);
}
