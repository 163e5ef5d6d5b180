import { qrOutline } from '../../../widgets/codes/qrOutline';

const WIDTH = 720;
const MARGIN = 48;
const LINE = 56;

/** A ticket's code as a picture, as large as it gets: it is read from the screen of a phone, without a network. */
export function drawTicket(code: string, lines: readonly string[] = []): Promise<Blob> {
  const side = WIDTH - 2 * MARGIN;
  const canvas = new OffscreenCanvas(WIDTH, WIDTH + lines.length * LINE);
  const pen = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.fillStyle = '#000000';
  pen.font = '700 36px system-ui, Roboto, "Noto Sans", sans-serif';
  pen.textAlign = 'center';
  lines.forEach((line, index) => void pen.fillText(line, WIDTH / 2, WIDTH + index * LINE, side));

  const { path, width } = qrOutline(code);
  pen.translate(MARGIN, MARGIN);
  pen.scale(side / width, side / width);
  pen.fill(new Path2D(path));
  return canvas.convertToBlob();
}
