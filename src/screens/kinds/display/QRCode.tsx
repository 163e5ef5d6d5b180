import { QrCode } from '../../../widgets/codes/QrCode';
import { color, number, or, textValue } from '../../format/attributes';
import { kind } from '../../format/kind';

/** Whoever chooses its colour knows on which ground it lies. */
export const QRCode = kind(
  { data: or(textValue, ''), backgroundColor: color, color, size: or(number, 100) },
  ({ data, backgroundColor, color, size }) => (
    <QrCode
      text={data}
      size={size}
      label="QR"
      style={{ background: backgroundColor ?? (color && 'none'), color, padding: 0, borderRadius: 0 }}
    />
  ),
);
