import { effect } from '@preact/signals';
import { useLayoutEffect, useMemo, useRef } from 'preact/hooks';
import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { isRecord } from '../../core/values/fieldReaders';
import { paintPart } from '../../widgets/theme/followTheme';
import type { ScreenNode } from './attributes';

/** A screen with colours of its own is designed for a light ground: the page or sheet beneath keeps to one, also at night. */
export function LightGround({ screen }: { screen: unknown }) {
  const mark = useRef<HTMLSpanElement>(null);
  const isWanted = useMemo(() => hasOwnColors(screen), [screen]);
  useLayoutEffect(() => {
    const ground = mark.current?.closest<HTMLElement>('[data-page], [role="dialog"]');
    if (!ground) return;
    return effect(() => void paintPart(ground, container.get(SettingsStore).appSettings.theme, false));
  }, [isWanted]);
  return isWanted && <span ref={mark} hidden />;
}

/** What an element calls the colour of the ground that it gives to others. */
const GROUNDS: Record<string, string> = {
  Container: 'color',
  Card: 'color',
  Root: 'backgroundColor',
  Scaffold: 'backgroundColor',
  Segment: 'backgroundColor',
  Selector: 'selectedColor',
  Dropdown: 'dropdownColor',
};

/** Whether it gives a ground, or words upon one, a colour that no theme changes. Icons, lines and filled buttons don't count. */
export function hasOwnColors(part: unknown): boolean {
  if (Array.isArray(part)) return part.some(hasOwnColors);
  if (!isRecord(part)) return false;
  const { type, style, labelStyle, unselected, filled } = part;
  const words = [style, labelStyle, unselected].map((look) => isRecord(look) && look.color);
  const ground = part[GROUNDS[String(type)] ?? ''];
  return (
    [ground, filled, wordsOfBareButton(part), ...words].some(isOwnColor) ||
    Object.values(part).some(hasOwnColors)
  );
}

/** The colour of words that stand on the page's ground, as the button has none. */
function wordsOfBareButton({ type, fill, text, backgroundColor, foregroundColor }: ScreenNode): unknown {
  const isBare =
    type === 'ZButton'
      ? text && /^(clear|outline)$/.test(String(fill))
      : /^(Outlined|Text)B/.test(String(type)) && !backgroundColor;
  return isBare && foregroundColor;
}

/** One that can't be seen at all only makes room for taps. */
function isOwnColor(color: unknown): boolean {
  return typeof color === 'string' && /^#(?!00.{6}$)/.test(color);
}
