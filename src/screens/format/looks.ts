import type { CSSProperties } from 'preact';
import { isRecord } from '../../core/values/fieldReaders';
import { colorFromHex } from '../../widgets/theme/colorFromHex';
import { contrast } from '../../widgets/theme/readableColors';

/** Colours of the customer's theme, under the names that screens have for them. */
const ROLES = new Map([
  ...[
    'primary',
    'onPrimary',
    'secondary',
    'onSecondary',
    'tertiary',
    'onTertiary',
    'error',
    'onError',
    'surface',
  ]
    .concat('onSurface', 'outline')
    .map((role): [string, string] => [role, `var(--color-${role.replace(/[A-Z]/g, '-$&').toLowerCase()})`]),
  ['success', '#50be87'],
  ['onSuccess', '#ffffff'],
  ['background', 'var(--color-surface)'],
  ['onBackground', 'var(--color-on-surface)'],
]);

/** "#f60", "#80ff6600" with its opacity in front, or "theme:primary:0.5". Nothing for any other text. */
export function readColor(text: string): string | undefined {
  if (text.startsWith('#')) return colorFromHex(text);
  const [prefix, role = '', opacity = ''] = text.split(':');
  const color = prefix === 'theme' ? ROLES.get(role) : undefined;
  const share = Number.parseFloat(opacity);
  if (!color || Number.isNaN(share)) return color;
  return `color-mix(in srgb, ${color} ${share * 100}%, transparent)`;
}

/** "left,top,right,bottom" as a style sheet writes it. */
export function readInsets(text: string): string | undefined {
  if (!text.trim()) return undefined;
  const [left, top, right, bottom] = readNumbers(text, 4);
  return `${top}px ${right}px ${bottom}px ${left}px`;
}

/** Four corners, clockwise from the top left: "8,8,0,0", or "8:4,8:4,0:0,0:0" for flat ones. Anything else has square ones. */
export function readCorners(text: string): string {
  const corners = text.split(',').map((corner) => corner.split(':').map(Number.parseFloat));
  if (corners.length !== 4) return '0';
  const widths = corners.map(([width]) => `${width || 0}px`);
  const heights = corners.map(([width, height = width]) => `${height || 0}px`);
  return `${widths.join(' ')} / ${heights.join(' ')}`;
}

/** Draws a box's outline and corners. Without any colour there is no line. */
export function readShape(shape: unknown, line: { width: number; color?: string }): CSSProperties {
  if (!isRecord(shape)) return {};
  const side = isRecord(shape.side) ? shape.side : {};
  const { color, style, width } = side;
  const ink = (typeof color === 'string' && readColor(color)) || line.color;
  return {
    borderRadius: typeof shape.borderRadius === 'string' ? readCorners(shape.borderRadius) : undefined,
    border: style === 'solid' && ink ? `${Number(width ?? line.width)}px solid ${ink}` : undefined,
  };
}

/** On a coloured ground labels have their own colour, or that of the words around them: the theme's could be lost there. */
export function labelsOn(ground = '#00000000'): CSSProperties {
  if (/^#.{6}00$/.test(ground)) return {};
  const isPlain = ground.startsWith('#')
    ? contrast(ground, '#ffffff') < 1.2
    : ground === 'var(--color-surface)';
  return { '--color-label': isPlain ? 'var(--color-primary-text)' : 'initial' } as CSSProperties;
}

const NO_LIMIT = 9_999_999_999;

/** The smallest and largest size of a box. */
export function readLimits(constraints: unknown): CSSProperties {
  if (!isRecord(constraints)) return {};
  const limit = (name: string) => {
    const length = constraints[name];
    return typeof length === 'number' && length < NO_LIMIT ? `${length}px` : undefined;
  };
  const [minWidth, maxWidth, minHeight, maxHeight] = ['minWidth', 'maxWidth', 'minHeight', 'maxHeight'].map(
    limit,
  );
  return { minWidth, maxWidth, minHeight, maxHeight };
}

export function readTextStyle(style: unknown): CSSProperties {
  if (!isRecord(style)) return {};
  const { color, decoration, fontFamily, fontSize, fontWeight, fontStyle } = style;
  return {
    color: typeof color === 'string' ? readColor(color) : undefined,
    textDecoration: DECORATIONS.get(decoration),
    fontFamily: typeof fontFamily === 'string' ? fontFamily.replace(/[^\w -]/g, '') : undefined,
    // Grows with the size that the customer has set for texts.
    fontSize: typeof fontSize === 'number' ? `${fontSize / 16}rem` : undefined,
    fontWeight: typeof fontWeight === 'string' ? weightOf(fontWeight) : undefined,
    fontStyle: fontStyle === 'italic' ? 'italic' : undefined,
  };
}

const DECORATIONS = new Map<unknown, string>([
  ['lineThrough', 'line-through'],
  ['overline', 'overline'],
  ['underline', 'underline'],
]);

function weightOf(name: string): number {
  if (name === 'bold') return 700;
  return Number(/^w([1-9]00)$/.exec(name)?.[1] ?? 400);
}

export function readNumbers(text: string, count: number): number[] {
  const numbers = text.split(',').map((part) => (part.trim() ? Number(part) : Number.NaN));
  if (numbers.length < count || numbers.some(Number.isNaN))
    throw new TypeError(`"${text}" are not ${count} numbers`);
  return numbers;
}
