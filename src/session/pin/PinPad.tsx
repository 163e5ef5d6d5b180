import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { Spoken } from '../../widgets/Spoken';
import styles from './PinPad.module.css';
import type { PinPadStore } from './PinPadStore';

/** Ten digits, a key that erases and one that confirms. What is typed shows as dots, and stands nowhere in the page. */
export function PinPad({ pad, children }: { pad: PinPadStore; children?: ComponentChildren }) {
  return (
    <>
      <PinDots pad={pad} />
      {children}
      <div class={styles.keys}>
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
