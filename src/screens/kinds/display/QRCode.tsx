import { QrCode } from '../../../widgets/codes/QrCode';
import { color, number, or, textValue } from '../../format/attributes';
import { kind } from '../../format/kind';
import styles from './QRCode.module.css';

export const QRCode = kind(
  { data: or(textValue, ''), backgroundColor: color, color, size: or(number, 100) },
  ({ data, backgroundColor, color, size }) => (
    <div class={styles.code} style={{ background: backgroundColor, color }} role="img" aria-label="QR">
      <QrCode text={data} size={size} />
    </div>
  ),
);
