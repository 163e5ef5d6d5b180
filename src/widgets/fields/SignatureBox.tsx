import { useEffect, useRef, useState } from 'preact/hooks';
import SignaturePad from 'signature_pad';
import { translate } from '../../core/translations/translate';
import { AppIcon } from '../icons/AppIcon';
import { RequiredMark } from './FieldFrame';
import styles from './SignatureBox.module.css';

const PEN = { penColor: '#000000', backgroundColor: '#ffffff', minWidth: 1.5, maxWidth: 3 };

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
    const paper = canvas.current as HTMLCanvasElement;
    const signing = new SignaturePad(paper, PEN);
    pad.current = signing;
    signing.addEventListener('endStroke', () => {
      setSigned(true);
      tell.current(signing.toDataURL('image/png'));
    });
    const size = new ResizeObserver(() => fitPaper(paper, signing));
    size.observe(paper);
    return () => {
      size.disconnect();
      signing.off();
    };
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

/**
 * As wide as its place, also once the phone has been turned, and as fine as the screen is. What has been signed stays:
 * smaller, where it would no longer fit.
 */
function fitPaper(paper: HTMLCanvasElement, signing: SignaturePad): void {
  const { clientWidth, clientHeight } = paper;
  paper.width = clientWidth * devicePixelRatio;
  paper.height = clientHeight * devicePixelRatio;
  paper.getContext('2d')?.scale(devicePixelRatio, devicePixelRatio);
  const strokes = signing.toData();
  const reach = Math.max(1, ...strokes.flatMap(({ points }) => points.map(({ x }) => x + PEN.maxWidth)));
  const scale = Math.min(1, clientWidth / reach);
  signing.fromData(
    strokes.map(({ points, ...stroke }) => ({
      ...stroke,
      points: points.map((point) => ({ ...point, x: point.x * scale, y: point.y * scale })),
    })),
  );
}
