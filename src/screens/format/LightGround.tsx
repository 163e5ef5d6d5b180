import { effect } from '@preact/signals';
import { useLayoutEffect, useMemo, useRef } from 'preact/hooks';
import { parseJson } from '../../backend/readAnswer';
import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { fieldsOf, isRecord } from '../../core/values/fieldReaders';
import { colorFromHex } from '../../widgets/theme/colorFromHex';
import { paintPart } from '../../widgets/theme/followTheme';
import { DARK, LIGHT } from '../../widgets/theme/paletteOf';
import { contrast, mix, READABLE_LARGE } from '../../widgets/theme/readableColors';
import type { ScreenNode } from './attributes';

/** A screen with colours of its own is designed for a light ground: the page or sheet beneath keeps to one, also at night. */
export function LightGround({ screen }: { screen: unknown }) {
  const mark = useRef<HTMLSpanElement>(null);
  const isWanted = useMemo(() => isMadeForDay(screen), [screen]);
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

/** Whether it was drawn for a light ground: by its grounds, its words, or what else would be lost on a dark one. */
export function isMadeForDay(screen: unknown): boolean {
  return hasOwnColors(screen) || isLostAtNight(screen);
}

/** Whether it gives a ground, or words upon one, a colour that no theme changes. */
function hasOwnColors(part: unknown): boolean {
  if (!isRecord(part)) return partsWithin(part).some(hasOwnColors);
  const { type, style, labelStyle, unselected, filled } = part;
  const words = [style, labelStyle, unselected].map((look) => fieldsOf(look).color);
  const grounds = [part[GROUNDS[String(type)] ?? ''], filled, fieldsOf(unselected).background];
  return (
    [...grounds, ...words, wordsOfBareButton(part)].some(isOwnColor) || partsWithin(part).some(hasOwnColors)
  );
}

/** What icons, lines, sliders and the like call their colour. */
const INKS = [
  'color',
  'foregroundColor',
  'borderColor',
  'activeColor',
  'thumbColor',
  'iconEnabledColor',
  'inactiveColor',
  'inactiveThumbColor',
  'inactiveTrackColor',
];

/** Whether something in it is too dark for a dark ground. What has a ground of its own is seen there, too. */
function isLostAtNight(part: unknown): boolean {
  if (isRecord(part)) {
    if (hasGround(part)) return false;
    if (INKS.some((ink) => isDark(part[ink]))) return true;
  }
  return partsWithin(part).some(isLostAtNight);
}

/** Some elements are written as JSON within the JSON. */
function partsWithin(part: unknown): unknown[] {
  if (typeof part === 'string') return /^\s*[{[]/.test(part) ? [parseJson(part)] : [];
  return typeof part === 'object' && part ? Object.values(part) : [];
}

function hasGround({ type, fill, text, backgroundColor }: ScreenNode): boolean {
  if (isUnseen(backgroundColor)) return false;
  if (type === 'ZButton') return Boolean(text) && !/^(clear|outline)$/.test(String(fill));
  return /^(QRCode|ElevatedButton)$/.test(String(type)) || (isButton(type) && Boolean(backgroundColor));
}

/** The colour of words that stand on the page's ground. */
function wordsOfBareButton(node: ScreenNode): unknown {
  const isSign = node.type === 'ZButton' && !node.text;
  return isButton(node.type) && !isSign && !hasGround(node) && node.foregroundColor;
}

function isButton(type: unknown): boolean {
  return /^(Z|Elevated|Outlined|Text)Button$/.test(String(type));
}

function isOwnColor(color: unknown): boolean {
  return typeof color === 'string' && color.startsWith('#') && !isUnseen(color);
}

/** It only makes room for taps. */
function isUnseen(color: unknown): boolean {
  return /^#00.{6}$/.test(String(color));
}

/** A faint one, such as that of a fine line, isn't: nobody misses it. */
function isDark(color: unknown): boolean {
  if (typeof color !== 'string' || !/^#[\da-f]+$/i.test(color)) return false;
  const ink = colorFromHex(color);
  const opacity = Number.parseInt(ink.slice(7) || 'ff', 16) / 0xff;
  const standsOutOn = ({ surface }: typeof DARK) =>
    contrast(surface, mix(surface, ink, opacity)) >= READABLE_LARGE;
  return standsOutOn(LIGHT) && !standsOutOn(DARK);
}
