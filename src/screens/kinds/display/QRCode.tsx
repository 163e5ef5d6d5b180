import { QrCode } from '../../../widgets/codes/QrCode';
import { inkOn } from '../../../widgets/theme/readableColors';
import { color, number, or, textValue } from '../../format/attributes';
import { kind } from '../../format/kind';

export const QRCode = kind(
  { data: or(textValue, ''), backgroundColor: color, color, size: or(number, 100) },
  ({ data, backgroundColor, color, size }) => (
    <QrCode
      text={data}
      size={size}
      label="QR"
      style={{ background: backgroundColor ?? groundOf(color), color, padding: 0, borderRadius: 0 }}
    />
  ),
  'own',
);

/** A dark code keeps its light ground, or nobody could read it at night. Any other colour was chosen for what it lies on. */
function groundOf(color: string | undefined): string | undefined {
  const isDark = !color || (color.startsWith('#') && inkOn(color) === '#ffffff');
  return isDark ? undefined : 'none';
}
