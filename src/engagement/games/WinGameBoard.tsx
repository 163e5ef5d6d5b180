import type { RefObject } from 'preact';
import { translate } from '../../core/translations/translate';
import { colorFromHex } from '../../widgets/theme/colorFromHex';
import { inkOn } from '../../widgets/theme/readableColors';
import type { JackpotGift } from './JackpotRepository';
import styles from './WinGameBoard.module.css';

interface WinGameBoardProps {
  /** What turns. */
  wheel: RefObject<SVGSVGElement | null>;
  gifts: readonly JackpotGift[];
}

const RADIUS = 100;
/** Until the gifts are known, and for those whose colour can't be read. */
const COLOURS = ['#ff8822', '#00bbff', '#ffbb00', '#00ffbb', '#bb00ff', '#ff00bb', '#bbff00'];
const NO_GIFTS = COLOURS.map((color) => ({ color, text: '' }));

/** The wheel of fortune, whose pointer stands at the top. */
export function WinGameBoard({ wheel, gifts }: WinGameBoardProps) {
  const parts = gifts.length ? gifts : NO_GIFTS;
  const names = gifts.map(({ text }) => text).join(', ');
  return (
    <div class={styles.board}>
      <svg
        ref={wheel}
        class={styles.wheel}
        viewBox="-101 -101 202 202"
        role="img"
        aria-label={translate('WEEKEND_WIN.WHEEL', { params: { GIFTS: names } })}
      >
        {parts.map(({ color, text }, index) => (
          <Part key={index} index={index} count={parts.length} color={colourOf(color, index)} text={text} />
        ))}
        <circle r="14" class={styles.hub} />
      </svg>
      <svg class={styles.pointer} viewBox="0 0 30 34" aria-hidden="true">
        <path d="M15 33 1 9a14 9 0 0 1 28 0z" />
      </svg>
    </div>
  );
}

function Part({ index, count, color, text }: { index: number; count: number; color: string; text: string }) {
  const middle = ((index + 0.5) * 360) / count;
  return (
    <>
      <path d={slice(index / count, (index + 1) / count)} fill={color} class={styles.part} />
      <text
        transform={`rotate(${middle - 90})`}
        x="91"
        dy=".35em"
        text-anchor="end"
        font-size={Math.min(11, 125 / text.length)}
        fill={inkOn(color)}
      >
        {text}
      </text>
    </>
  );
}

/** A piece of the cake, between two points of its round that goes from 0 to 1. */
function slice(from: number, to: number): string {
  const at = (part: number) =>
    `${RADIUS * Math.sin(part * 2 * Math.PI)} ${-RADIUS * Math.cos(part * 2 * Math.PI)}`;
  return `M0 0L${at(from)}A${RADIUS} ${RADIUS} 0 ${to - from > 0.5 ? 1 : 0} 1 ${at(to)}z`;
}

function colourOf(color: string, index: number): string {
  try {
    return colorFromHex(color);
  } catch {
    // The operator's colours are decoration: a game goes on without them.
    return COLOURS[index % COLOURS.length]!;
  }
}
