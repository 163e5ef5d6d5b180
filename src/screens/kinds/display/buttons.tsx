import type { ComponentChildren, CSSProperties } from 'preact';
import { IonGlyph } from '../../../widgets/icons/IonGlyph';
import { BRAND_SCHEME } from '../../../widgets/theme/ColorScheme';
import { inkOn } from '../../../widgets/theme/readableColors';
import { useSingleRun } from '../../../widgets/useSingleRun';
import {
  alignment,
  color,
  condition,
  insets,
  json,
  node,
  number,
  oneOf,
  or,
  script,
  text,
  textValue,
} from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind, type ScreenKind } from '../../format/kind';
import { readTextStyle } from '../../format/looks';
import type { Place } from '../../format/Place';
import { shadowOf } from '../../format/shadowOf';
import { runTap } from '../../scripts/taps';
import flow from '../layout/flow.module.css';
import { spreadsAcross } from '../layout/roomOf';
import styles from './buttons.module.css';

type Fill = 'solid' | 'clear' | 'outline';

const common = {
  click_event: script,
  disableIf: condition,
  foregroundColor: color,
  backgroundColor: color,
  overlayColor: color,
  elevation: number,
  padding: insets,
  textStyle: json,
  alignment,
};

interface ButtonProps {
  place: Place;
  script: string | undefined;
  isDisabled: boolean;
  fill: Fill;
  style: CSSProperties;
  label?: string;
  /** Of what it holds. */
  room?: string;
  children: ComponentChildren;
}

function Button({ place, script, isDisabled, fill, style, label, room = '', children }: ButtonProps) {
  const { run, isRunning } = useSingleRun(() => {
    // What is being typed is taken over before the script reads it.
    const focused = document.activeElement;
    if (focused instanceof HTMLElement && focused.matches('input, textarea')) focused.blur();
    return runTap(place.context, script);
  });
  return (
    <button
      type="button"
      class={`${styles.button} ${styles[fill]} ${room}`}
      style={style}
      disabled={isDisabled}
      aria-busy={isRunning}
      aria-label={label}
      onClick={(event) => {
        // Without a script it is but the face of what it lies in: something to be chosen, say.
        if (script) event.stopPropagation();
        void run();
      }}
    >
      {children}
    </button>
  );
}

/** The line around a button whose `borderColor` is no colour. */
const FAINT = 'color-mix(in srgb, var(--color-on-surface) 3%, transparent)';

/** A button with a text, an icon or both. */
export const ZButton = kind(
  {
    ...common,
    text: or(textValue, ''),
    icon: text,
    iconSlot: or(text, 'start'),
    fill: or(oneOf<Fill>({ clear: 'clear', outline: 'outline' }), 'solid'),
    shape: number,
    borderColor: text,
    borderSize: or(number, 1),
  },
  (button, place) => {
    const { icon, iconSlot, fill, shape, borderColor, borderSize } = button;
    const isIcon = icon && !button.text;
    const line = borderColor === undefined ? undefined : (color(borderColor) ?? FAINT);
    const style: CSSProperties = {
      ...styleOf(button, fill === 'solid' || (fill === 'clear' && button.disableIf)),
      borderRadius: shape === undefined ? undefined : `${shape}px`,
      border: line && `${borderSize}px solid ${line}`,
      flexDirection: iconSlot === 'start' ? undefined : 'row-reverse',
    };
    return (
      <Button
        place={place}
        script={button.click_event}
        isDisabled={button.disableIf}
        fill={isIcon ? 'clear' : fill}
        style={isIcon ? { color: button.foregroundColor } : style}
        label={isIcon ? icon : undefined}
      >
        {icon && <IonGlyph name={icon} size={isIcon ? 24 : 18} />}
        {button.text && <span>{button.text}</span>}
      </Button>
    );
  },
  'own',
);

function standardButton(fill: Fill): ScreenKind {
  return kind(
    { ...common, shadowColor: color, child: node },
    (button, place) => (
      <Button
        place={place}
        script={button.click_event}
        isDisabled={button.disableIf}
        fill={fill}
        style={{ ...styleOf(button), boxShadow: shadowOf(button.elevation, button.shadowColor) }}
        room={spreadsAcross(button.child) ? `${flow.wide} ${flow.spread}` : undefined}
      >
        {drawNode(button.child, place)}
      </Button>
    ),
    'held',
  );
}

export const ElevatedButton = standardButton('solid');
export const OutlinedButton = standardButton('outline');
export const TextButton = standardButton('clear');

interface ButtonLook {
  foregroundColor?: string;
  backgroundColor?: string;
  overlayColor?: string;
  elevation?: number;
  padding?: string;
  textStyle?: unknown;
  alignment?: CSSProperties;
}

function styleOf(look: ButtonLook, hasGround = true): CSSProperties {
  const ground = hasGround ? look.backgroundColor : undefined;
  const letters = readTextStyle(look.textStyle);
  // Made for a ground that no theme changes. On any other, or one that isn't drawn, it might be lost.
  const isInkMeant = !look.backgroundColor || (ground?.startsWith('#') && opacityOf(ground) >= 0.5);
  return {
    ...letters,
    color: look.foregroundColor ?? ((isInkMeant && letters.color) || wordsOn(ground)),
    backgroundColor: ground,
    boxShadow: shadowOf(look.elevation),
    ...(look.padding && { padding: look.padding, '--spare': 0 }),
    ...look.alignment,
    '--pressed': look.overlayColor,
  } as CSSProperties;
}

/**
 * On the page's own ground, and on one that can hardly be seen, as is the theme's secondary one, stand the page's words. A
 * theme has some for each of its others.
 */
function wordsOn(ground: string | undefined): string | undefined {
  if (!ground) return undefined;
  // The app's own buttons have it, too.
  if (ground === BRAND_SCHEME.primary) return 'var(--color-on-primary)';
  if (opacityOf(ground) < 0.5 || /--color-(surface|secondary)/.test(ground)) return 'var(--color-on-surface)';
  if (ground.startsWith('#')) return inkOn(ground);
  const [, role] = /^var\(--color-(\w+)\)/.exec(ground) ?? [];
  return role && `var(--color-on-${role})`;
}

function opacityOf(color: string): number {
  if (color.startsWith('#')) return Number.parseInt(color.slice(7) || 'ff', 16) / 0xff;
  return Number.parseFloat(/[\d.]+%/.exec(color)?.[0] ?? '100') / 100;
}
