import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import encodeQr from 'qr';

const WIDTH = 640;
const HEIGHT = 480;
const DOT = 8;
const [PAPER, INK, GREY] = [235, 16, 128];

/** A film of somebody holding a QR code before the camera, for `takePhone({ camera })`. */
export function filmCode(text: string): string {
  const rows = encodeQr(text, 'raw', { border: 4 });
  const [left, top] = [WIDTH, HEIGHT].map((side) => (side - rows.length * DOT) / 2) as [number, number];
  const light = Buffer.alloc(WIDTH * HEIGHT, PAPER);
  for (const [y, row] of rows.entries()) {
    for (const [x, isDark] of row.entries()) {
      for (let line = 0; isDark && line < DOT; line++) {
        const start = Math.round(top + y * DOT + line) * WIDTH + Math.round(left + x * DOT);
        light.fill(INK, start, start + DOT);
      }
    }
  }
  const file = join(mkdtempSync(join(tmpdir(), 'yondo-film-')), 'code.y4m');
  const colours = Buffer.alloc((WIDTH * HEIGHT) / 2, GREY);
  const head = Buffer.from(`YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420jpeg\nFRAME\n`);
  writeFileSync(file, Buffer.concat([head, light, colours]));
  return file;
}
