import type { CSSProperties, VNode } from 'preact';
import { useEffect, useId, useState } from 'preact/hooks';
import { Picture, type PictureProps } from '../../../widgets/images/Picture';
import { readNumbers } from '../../format/looks';

interface Effects {
  /** How the colour joins those of the picture. */
  colorBlendMode?: string;
  /** Fills the whole place with it, again and again. */
  repeat?: 'repeat' | 'repeat-x' | 'repeat-y';
  /** The part of it that grows with the place: "left,top,right,bottom". What lies around keeps its size. */
  centerSlice?: string;
  /** How many of its dots make one of the page's. */
  scale?: number;
  filterQuality?: 'pixelated';
  /** The last picture stays until the next one is here. */
  gaplessPlayback?: boolean;
}

export interface FinePictureProps extends PictureProps {
  effects: Effects;
}

/** A picture with what only few pages ask for. */
export function FinePicture({ effects, address, color, ...look }: FinePictureProps) {
  const { colorBlendMode, repeat, centerSlice, scale = 1, filterQuality, gaplessPlayback } = effects;
  const filter = useId();
  const arrived = useArrived(address);
  const shown = (gaplessPlayback && arrived?.address) || address;
  const source = `image-set(url(${JSON.stringify(shown)}) ${scale}x)`;
  const style: CSSProperties = {
    imageRendering: filterQuality,
    filter: color && `url(#${filter})`,
    ...(repeat && tiles(source, repeat, look)),
    ...(centerSlice && arrived && slices(source, centerSlice, scale, arrived)),
  };
  return (
    <>
      {color && (
        <svg width="0" height="0" style={{ position: 'absolute' }} aria-hidden="true">
          <filter id={filter} {...extent(look, arrived)} color-interpolation-filters="sRGB">
            <feFlood style={{ floodColor: color }} result="src" />
            {blend(colorBlendMode)}
          </filter>
        </svg>
      )}
      <Picture {...look} address={shown} scale={scale} style={style} />
    </>
  );
}

interface Arrived {
  address: string;
  width: number;
  height: number;
}

/** The last picture that the browser has. */
function useArrived(address: string | null | undefined): Arrived | undefined {
  const [arrived, setArrived] = useState<Arrived>();
  useEffect(() => {
    if (!address) return;
    const image = new Image();
    image.onload = () => setArrived({ address, width: image.naturalWidth, height: image.naturalHeight });
    image.src = address;
    return () => {
      image.onload = null;
    };
  }, [address]);
  return arrived;
}

/** The image itself, which can show only one, moves out of its own sight: its ground shows the rest. */
const OUT_OF_SIGHT = '200vw';

const TILE_SIZES = {
  contain: 'contain',
  cover: 'cover',
  fill: '100% 100%',
  none: 'auto',
  'scale-down': 'contain',
};

function tiles(
  source: string,
  repeat: string,
  { fit = 'contain', position = 'center' }: Partial<PictureProps>,
): CSSProperties {
  return {
    background: `${source} ${position} / ${TILE_SIZES[fit]} ${repeat}`,
    objectPosition: OUT_OF_SIGHT,
  };
}

function slices(source: string, slice: string, scale: number, { width, height }: Arrived): CSSProperties {
  const [left = 0, top = 0, right = 0, bottom = 0] = readNumbers(slice, 4);
  const edges = [top, width / scale - right, height / scale - bottom, left];
  const shares = edges.map((edge, side) => `${(100 * edge * scale) / (side % 2 ? width : height)}%`);
  return {
    borderStyle: 'solid',
    borderWidth: 0,
    borderImage: `${source} ${shares.join(' ')} fill / ${edges.map((edge) => `${edge}px`).join(' ')}`,
    objectPosition: OUT_OF_SIGHT,
  };
}

/** Where in its place the picture lies whole, with bars beside it: the colour stays off these. */
function extent({ width, height, fit = 'contain', position = '' }: Partial<PictureProps>, arrived?: Arrived) {
  const [across = 0, down = 0] = [width, height].map((side) => Number(String(side).replace('px', '')) || 0);
  const ratio = arrived && fit === 'contain' && (arrived.width * down) / (arrived.height * across);
  const share = { width: Math.min(ratio || 1, 1), height: Math.min(1 / (ratio || 1), 1) };
  const start = (first: string, last: string) =>
    position.includes(first) ? 0 : position.includes(last) ? 1 : 0.5;
  return {
    ...share,
    x: (1 - share.width) * start('left', 'right'),
    y: (1 - share.height) * start('top', 'bottom'),
  };
}

/** Joins the colour, "src", with the picture, "dst". Any name that nobody knows colours the picture's shape. */
function blend(mode = 'srcIn'): VNode {
  const [, top, how] = /^(src|dst)(Over|In|Out|ATop|)$/.exec(mode) ?? [];
  const [front, back] = top === 'dst' ? ['SourceGraphic', 'src'] : ['src', 'SourceGraphic'];
  if (mode === 'clear') return <feFlood flood-opacity="0" />;
  if (how === '') return <feOffset in={front} />;
  if (how) return <feComposite in={front} in2={back} operator={how.toLowerCase()} />;
  if (mode === 'xor') return <feComposite in={front} in2={back} operator="xor" />;
  if (mode === 'plus') return <feComposite in={front} in2={back} operator="arithmetic" k2="1" k3="1" />;
  const name = mode === 'modulate' ? 'multiply' : mode.replace(/[A-Z]/g, '-$&').toLowerCase();
  return (
    <>
      {CSS.supports('mix-blend-mode', name) && <feBlend in={front} in2={back} mode={name as 'multiply'} />}
      <feComposite in2="SourceAlpha" operator="in" />
    </>
  );
}
