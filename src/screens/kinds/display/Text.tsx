import type { ComponentChildren, CSSProperties } from 'preact';
import { useRef } from 'preact/hooks';
import { isRecord } from '../../../core/values/fieldReaders';
import { useSingleRun } from '../../../widgets/useSingleRun';
import {
  type AttributeType,
  boolean,
  json,
  number,
  oneOf,
  or,
  required,
  script,
  text,
  textValue,
} from '../../format/attributes';
import { kind, type ScreenKind } from '../../format/kind';
import { readTextStyle } from '../../format/looks';
import type { Place } from '../../format/Place';
import { runTap } from '../../scripts/taps';
import { interpolateText } from '../../scripts/translateText';
import flow from '../layout/flow.module.css';
import styles from './Text.module.css';
import { useFading } from './useFading';

/** No amount, date or name is much longer: these keep their one line in a row for as long as others can give way. */
const LONG = 20;

const ALIGNMENTS = {
  left: 'left',
  right: 'right',
  center: 'center',
  justify: 'justify',
  start: 'start',
  end: 'end',
} as const;

/** A text as it is written, or the one behind a key. */
export const Text = textKind((raw, place) => {
  const written = required(text)(raw, place);
  return interpolateText(written, place.context.texts);
});

/** The same for a text that a script computes. */
export const DynamicText = textKind((raw, place) => {
  if (raw === undefined || raw === null) throw new TypeError('A text needs its "data"');
  return textValue(raw, place) ?? '';
});

function textKind(data: AttributeType<string>): ScreenKind {
  return kind(
    {
      data,
      textAlign: oneOf(ALIGNMENTS),
      overflow: text,
      maxLines: number,
      semanticsLabel: textValue,
      softWrap: or(boolean, true),
      textDirection: oneOf({ rtl: 'rtl' } as const),
      textScaleFactor: number,
      style: json,
      textSpan: json,
    },
    (attributes, place) => {
      const { data, textAlign, overflow, semanticsLabel, textDirection, textScaleFactor, textSpan } =
        attributes;
      const hasEllipsis = overflow === 'ellipsis';
      const maxLines = attributes.maxLines ?? (hasEllipsis ? 1 : undefined);
      const isLimited = maxLines !== undefined || !attributes.softWrap;
      const box = useRef<HTMLSpanElement>(null);
      useFading(box, isLimited && !hasEllipsis && overflow !== 'clip', data);
      const style: CSSProperties = {
        textAlign,
        direction: textDirection,
        whiteSpace: attributes.softWrap ? undefined : 'nowrap',
        ...readTextStyle(attributes.style),
        ...(textScaleFactor && { zoom: textScaleFactor }),
        ...(maxLines && { '--lines': maxLines }),
      };
      const isLong = textSpan || data.length > LONG;
      const isWord = !isLong && /^[^\s\d]{9,}$/.test(data);
      const hasLongWord = data.split(/\s/).some((word) => word.length > LONG);
      const cut = hasEllipsis ? styles.short : isLimited ? styles.cut : '';
      return (
        <span
          ref={box}
          class={`${styles.text} ${cut} ${isLong ? flow.long : isWord ? flow.word : ''} ${hasLongWord ? styles.endless : ''}`}
          style={style}
          {...(semanticsLabel && { role: 'img', 'aria-label': semanticsLabel })}
        >
          {isRecord(textSpan) ? drawSpan(textSpan, place) : data}
        </span>
      );
    },
    'own',
  );
}

/** A part of a text with a look of its own, which may hold others. */
function drawSpan(span: Readonly<Record<string, unknown>>, place: Place, key?: number): ComponentChildren {
  const action = script(span.recognizer);
  const parts = Array.isArray(span.children) ? span.children.filter(isRecord) : [];
  const content = [textValue(span.text, place), ...parts.map((part, index) => drawSpan(part, place, index))];
  const style = readTextStyle(span.style);
  if (!action) {
    return (
      <span key={key} style={style}>
        {content}
      </span>
    );
  }
  return (
    <TextLink key={key} place={place} action={action} style={style}>
      {content}
    </TextLink>
  );
}

interface TextLinkProps {
  place: Place;
  /** The script that a tap runs, never twice at a time. */
  action: string;
  style: CSSProperties;
  children: ComponentChildren;
}

function TextLink({ place, action, style, children }: TextLinkProps) {
  const { run } = useSingleRun(() => runTap(place.context, action));
  return (
    <button type="button" class={styles.link} style={style} onClick={run}>
      {children}
    </button>
  );
}
