/** The contrast that text needs; large and bold words need less. */
export const READABLE = 4.5;
export const READABLE_LARGE = 3;

const STEPS = 100;

/** How well one colour stands out from another, from 1 (not at all) to 21 (black on white). */
export function contrast(one: string, other: string): number {
  const [dark, light] = [luminance(one), luminance(other)].sort((a, b) => a - b) as [number, number];
  return (light + 0.05) / (dark + 0.05);
}

/** The colour itself, or the nearest one towards white or black that can be read on the ground. */
export function readableOn(ground: string, color: string, least = READABLE): string {
  const goal = contrast(ground, '#ffffff') > contrast(ground, '#000000') ? '#ffffff' : '#000000';
  const shades = Array.from({ length: STEPS + 1 }, (_, step) => mix(color, goal, step / STEPS));
  return shades.find((shade) => contrast(ground, shade) >= least) ?? goal;
}

/** For words on a ground that the operator has chosen. */
export function inkOn(ground: string): string {
  return contrast(ground, '#ffffff') > READABLE_LARGE ? '#ffffff' : '#151a2d';
}

/** Some of the way from one colour to another, from 0 to 1. */
export function mix(from: string, to: string, part: number): string {
  const goal = channels(to);
  const mixed = channels(from).map((value, index) => Math.round(value + ((goal[index] ?? 0) - value) * part));
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

function luminance(color: string): number {
  const [red = 0, green = 0, blue = 0] = channels(color).map((value) => {
    const part = value / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

function channels(color: string): number[] {
  return [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16));
}
