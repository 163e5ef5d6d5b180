/** A picture without its colours: one number a pixel, row by row, from 0 for black to 255. */
export interface GreyPicture {
  pixels: Uint8Array;
  width: number;
  height: number;
}

export function greyOf({ data, width, height }: ImageData): GreyPicture {
  const pixels = Uint8Array.from({ length: width * height }, (_, index) => {
    const [red, green, blue] = [data[4 * index]!, data[4 * index + 1]!, data[4 * index + 2]!];
    return (red * 77 + green * 150 + blue * 29) >> 8;
  });
  return { pixels, width, height };
}

/** What the picture shows between its pixels. */
export function shadeAt({ pixels, width, height }: GreyPicture, x: number, y: number): number {
  const left = Math.min(width - 2, Math.max(0, x));
  const top = Math.min(height - 2, Math.max(0, y));
  const index = Math.trunc(top) * width + Math.trunc(left);
  const [right, down] = [left % 1, top % 1];
  const upper = pixels[index]! * (1 - right) + pixels[index + 1]! * right;
  const lower = pixels[index + width]! * (1 - right) + pixels[index + width + 1]! * right;
  return upper * (1 - down) + lower * down;
}

/** Turns the picture clockwise by a quarter. */
export function quarterTurn({ pixels, width, height }: GreyPicture): GreyPicture {
  const turned = new Uint8Array(pixels.length);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) turned[x * height + height - 1 - y] = pixels[y * width + x]!;
  }
  return { pixels: turned, width: height, height: width };
}
