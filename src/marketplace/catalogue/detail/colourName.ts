import { translate } from '../../../core/translations/translate';

/** Around the circle of colours, up to which degree each name goes. */
const HUES = [
  [15, 'RED'],
  [45, 'ORANGE'],
  [70, 'YELLOW'],
  [170, 'GREEN'],
  [245, 'BLUE'],
  [315, 'PURPLE'],
  [345, 'PINK'],
  [360, 'RED'],
] as const;

/** What people call "#2e8b63": for those who can't see it. */
export function colourName(hex: string): string {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16));
  const brightest = Math.max(red, green, blue);
  const range = brightest - Math.min(red, green, blue);
  return translate(`MARKETPLACE.COLOURS.${range < 24 ? greyOf(brightest) : hueOf(red, green, blue, range)}`);
}

function greyOf(brightness: number): string {
  if (brightness < 48) return 'BLACK';
  return brightness > 224 ? 'WHITE' : 'GREY';
}

function hueOf(red: number, green: number, blue: number, range: number): string {
  const brightest = Math.max(red, green, blue);
  const sixth =
    brightest === red
      ? (green - blue) / range
      : brightest === green
        ? 2 + (blue - red) / range
        : 4 + (red - green) / range;
  const degree = (sixth * 60 + 360) % 360;
  return HUES.find(([end]) => degree <= end)![1];
}
