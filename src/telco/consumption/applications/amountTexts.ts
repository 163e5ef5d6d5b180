import { currentLocaleTag } from '../../../widgets/format/currentLocaleTag';
import { formatDataSize } from '../../../widgets/format/formatDataSize';
import { moneyStyle } from '../../../widgets/format/writeMoney';

/** "1,53 Go", of kilobytes. */
export function dataText(kilobytes: number): string {
  const { value, unit } = formatDataSize(kilobytes);
  return `${value.toFixed(2).replace('.', moneyStyle(currentLocaleTag()).decimalSign)}\u00a0${unit}`;
}

/** "2 h 5 min", of seconds. */
export function timeText(seconds: number): string {
  const whole = Math.floor(seconds);
  const parts = [
    [Math.floor(whole / 3600), 'h'],
    [Math.floor((whole % 3600) / 60), 'min'],
    [whole % 60, 's'],
  ];
  return parts
    .filter(([amount]) => amount)
    .map((part) => part.join('\u00a0'))
    .join(' ');
}
