import { useEffect, useRef, useState } from 'preact/hooks';
import SignaturePad from 'signature_pad';
import { translate } from '../../core/translations/translate';
import { AppIcon } from '../icons/AppIcon';
import { RequiredMark } from './FieldFrame';
import styles from './SignatureBox.module.css';

interface SignatureBoxProps {
  label: string;
  /** Receives the signature as a PNG data URL after each stroke, and "" once it is erased. */
  onChange: (signature: string) => void;
}

/** Takes the customer's signature with a finger. */
export function SignatureBox({ label, onChange }: SignatureBoxProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const pad = useRef<SignaturePad>(undefined);
  const [isSigned, setSigned] = useState(false);
  const tell = useRef(onChange);
  tell.current = onChange;

  useEffect(() => {
    const signing = initSignaturePad(canvas.current as HTMLCanvasElement);
    pad.current = signing;
    signing.addEventListener('endStroke', () => {
      setSigned(true);
      tell.current(signing.toDataURL('image/png'));
    });
    return () => signing.off();
  }, []);

  const erase = () => {
    pad.current?.clear();
    setSigned(false);
    onChange('');
  };

  return (
    <div class={styles.field}>
      <div class={styles.head}>
        <span>
          {label}
          <RequiredMark />
        </span>
        {isSigned && (
          <button type="button" class={styles.erase} onClick={erase}>
            <AppIcon name="delete" size={20} />
            {translate('SIGNATURE.ERASE')}
          </button>
        )}
      </div>
      <canvas ref={canvas} class={styles.pad} role="img" aria-label={label} />
    </div>
  );
}

/** As fine as the screen is. */
function initSignaturePad(canvas: HTMLCanvasElement): SignaturePad {
  canvas.width = canvas.clientWidth * devicePixelRatio;
  canvas.height = canvas.clientHeight * devicePixelRatio;
  canvas.getContext('2d')?.scale(devicePixelRatio, devicePixelRatio);
  return new SignaturePad(canvas, {
    penColor: '#000000',
    backgroundColor: '#ffffff',
    minWidth: 1.5,
    maxWidth: 3,
  });
}
