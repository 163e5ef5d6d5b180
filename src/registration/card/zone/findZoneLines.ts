import { type DocumentFormat, FORMATS } from './documentFormats';
import type { TextLine } from './findTextLines';

interface ZoneLines {
  format: DocumentFormat;
  lines: readonly TextLine[];
}

interface LineBelow {
  line: TextLine;
  /** How far it is moved to the right, and how far down, in steps of the upper line. */
  right: number;
  down: number;
}

/** The lines one below the other that look most like the zone of a document. */
export function findZoneLines(lines: readonly TextLine[]): ZoneLines | undefined {
  let found: ZoneLines | undefined;
  let highest = 0;
  for (const top of lines) {
    const below = linesBelow(top, lines);
    for (const format of FORMATS) {
      const group = below.slice(0, format.lines.length);
      if (group.length < format.lines.length || !isEvenlySpaced(group)) continue;
      const score = group.reduce((sum, { line }) => sum + likenessTo(format, line), 0);
      if (score <= highest || score <= format.lineLength * format.lines.length * 0.3) continue;
      highest = score;
      found = { format, lines: group.map(({ line }) => line) };
    }
  }
  return found;
}

/** The line itself comes first. */
function linesBelow(top: TextLine, lines: readonly TextLine[]): LineBelow[] {
  const middle = top.at(top.length / 2);
  const step = top.stepAt(top.length / 2 + 0.5);
  const alike = lines.filter((line) => Math.abs(line.pitch / top.pitch - 1) < 0.1);
  return alike
    .map((line) => {
      const other = line.at(line.length / 2);
      const [x, y] = [other.x - middle.x, other.y - middle.y];
      const size = top.pitch ** 2;
      return { line, right: (x * step.x + y * step.y) / size, down: (y * step.x - x * step.y) / size };
    })
    .filter(({ right, down }) => Math.abs(right) < 10 && down >= 0)
    .sort((one, other) => one.down - other.down);
}

function isEvenlySpaced(group: readonly LineBelow[]): boolean {
  const spaces = group.slice(1).map(({ down }, index) => down - group[index]!.down);
  const isLikeZone = spaces.every((space) => space >= 1.3 && space <= 4.5);
  return isLikeZone && Math.max(...spaces) - Math.min(...spaces) <= 0.5;
}

function likenessTo({ lineLength }: DocumentFormat, { spots, evenness, length }: TextLine): number {
  return spots.length * evenness - 2 * Math.abs(length - lineLength);
}
