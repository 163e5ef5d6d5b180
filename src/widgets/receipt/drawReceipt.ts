import type { Receipt, ReceiptRow } from './Receipt';
import { wrapText } from './wrapText';

const WIDTH = 360;
const MARGIN = 24;
const LABEL_WIDTH = 120;
const ROW_GAP = 9;
const LOGO = 36;
const LINE_HEIGHT = 1.35;
/** Sharp enough to read on any phone, and still quickly sent. */
const SCALE = 2;

/** The same whatever colours the phone shows: a receipt is read on white. */
const PAPER = '#ffffff';
const INK = '#151a2d';
const FAINT = '#646774';
const BRAND = '#c24e00';
const LINE = '#e1e2e6';

/** The picture of a receipt that the customer sends to somebody. */
export function drawReceipt(receipt: Receipt, logo?: HTMLImageElement): Promise<Blob> {
  const canvas = document.createElement('canvas');
  // How high it gets is known once all texts are written, so everything is painted twice.
  const height = paint(canvas, receipt, logo);
  canvas.width = WIDTH * SCALE;
  canvas.height = Math.ceil(height) * SCALE;
  paint(canvas, receipt, logo);
  return new Promise((resolve, reject) => {
    canvas.toBlob((picture) => (picture ? resolve(picture) : reject(new Error('There is no picture'))));
  });
}

/** Gives the height of what it has painted. */
function paint(canvas: HTMLCanvasElement, receipt: Receipt, logo?: HTMLImageElement): number {
  const pen = new Pen(canvas);
  pen.head(logo);
  pen.y += 28;
  pen.centre(receipt.title, { size: 20, weight: 700 });
  pen.y += 16;
  if (receipt.code) {
    pen.centre(receipt.code.label, { size: 14, color: FAINT });
    pen.centre(receipt.code.value, CODE);
    pen.y += 12;
  }
  for (const row of receipt.sums) pen.row(row, row.isMain ? MAIN_SUM : SUM);
  pen.y += 20;
  for (const row of receipt.facts) pen.row(row, SUM);
  pen.y += 20;
  if (receipt.footer) pen.centre(receipt.footer, { size: 12, color: FAINT });
  return pen.y + MARGIN;
}

interface TextStyle {
  size: number;
  weight?: number;
  color?: string;
}

interface Column {
  align: 'left' | 'right' | 'center';
  width: number;
  top: number;
}

const SUM: TextStyle = { size: 14, weight: 600 };
const MAIN_SUM: TextStyle = { size: 24, weight: 800, color: BRAND };
/** The twenty digits of a meter's code fit one line. */
const CODE: TextStyle = { size: 21, weight: 800, color: BRAND };

/** Writes downwards, from `y` on. */
class Pen {
  y = MARGIN;
  readonly #context: CanvasRenderingContext2D;

  constructor(canvas: HTMLCanvasElement) {
    const context = canvas.getContext('2d');
    if (!context) throw new Error('This browser draws no pictures');
    context.setTransform(SCALE, 0, 0, SCALE, 0, 0);
    context.fillStyle = PAPER;
    context.fillRect(0, 0, WIDTH, canvas.height);
    this.#context = context;
  }

  head(logo?: HTMLImageElement): void {
    const top = this.y + 8;
    if (logo) this.#round(() => this.#context.drawImage(logo, MARGIN, this.y, LOGO, LOGO));
    this.#write('Corvane Money', { size: 16, weight: 700 }, { align: 'right', width: WIDTH, top });
    this.y += LOGO;
  }

  centre(text: string, style: TextStyle): void {
    this.y = this.#write(text, style, { align: 'center', width: WIDTH - 2 * MARGIN, top: this.y });
  }

  /** With a line beneath it. */
  row({ label, value }: ReceiptRow, style: TextStyle): void {
    const room = WIDTH - 2 * MARGIN;
    const valueTop = this.y + ROW_GAP;
    const labelTop = valueTop + (style.size - SUM.size) / 2;
    const bottoms = [
      this.#write(label, { size: 14, color: FAINT }, { align: 'left', width: LABEL_WIDTH, top: labelTop }),
      this.#write(value, style, { align: 'right', width: room - LABEL_WIDTH, top: valueTop }),
    ];
    this.y = Math.max(...bottoms) + ROW_GAP;
    this.#context.fillStyle = LINE;
    this.#context.fillRect(MARGIN, this.y, room, 1);
  }

  /** Gives where the last line ends. */
  #write(text: string, style: TextStyle, { align, width, top }: Column): number {
    const { size, weight = 400, color = INK } = style;
    const context = this.#context;
    context.font = `${weight} ${size}px system-ui, Roboto, "Noto Sans", sans-serif`;
    context.fillStyle = color;
    context.textAlign = align;
    context.textBaseline = 'top';
    const x = { left: MARGIN, center: WIDTH / 2, right: WIDTH - MARGIN }[align];
    const lines = wrapText(text, (line) => context.measureText(line).width <= width);
    const lineHeight = size * LINE_HEIGHT;
    const lead = (lineHeight - size) / 2;
    lines.forEach((line, index) => void context.fillText(line, x, top + lead + index * lineHeight));
    return top + lines.length * lineHeight;
  }

  #round(draw: () => void): void {
    this.#context.save();
    this.#context.beginPath();
    this.#context.roundRect(MARGIN, this.y, LOGO, LOGO, 8);
    this.#context.clip();
    draw();
    this.#context.restore();
  }
}
