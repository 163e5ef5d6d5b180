import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import encodeQr from 'qr';

const WIDTH = 640;
const HEIGHT = 480;
const [PAPER, INK, GREY] = [235, 16, 128];

/** A film of somebody holding a QR code before the camera, for `takePhone({ camera })`. */
export function filmCode(text: string): string {
  return filmDots(encodeQr(text, 'raw', { border: 4 }), 8);
}

/** The same with a bar code. Each digit is the width of a bar or of the gap behind it, in turn. */
export function filmBars(widths: string): string {
  const row = [...widths].flatMap((width, index) => new Array<boolean>(Number(width)).fill(index % 2 === 0));
  return filmDots(new Array<typeof row>(50).fill(row), 4);
}

/** The code stands in the middle; a dot is as many pixels wide and high as `size` says. */
function filmDots(rows: readonly (readonly boolean[])[], size: number): string {
  const left = Math.round((WIDTH - rows[0]!.length * size) / 2);
  const top = Math.round((HEIGHT - rows.length * size) / 2);
  const light = Buffer.alloc(WIDTH * HEIGHT, PAPER);
  for (const [y, row] of rows.entries()) {
    for (const [x, isDark] of row.entries()) {
      for (let line = 0; isDark && line < size; line++) {
        const start = (top + y * size + line) * WIDTH + left + x * size;
        light.fill(INK, start, start + size);
      }
    }
  }
  const file = join(mkdtempSync(join(tmpdir(), 'yondo-film-')), 'code.y4m');
  const colours = Buffer.alloc((WIDTH * HEIGHT) / 2, GREY);
  const head = Buffer.from(`YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420jpeg\nFRAME\n`);
  writeFileSync(file, Buffer.concat([head, light, colours]));
  return file;
}
