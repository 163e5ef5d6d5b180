import type { ComponentChildren, CSSProperties } from 'preact';
import { useId, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { cssLength, type Length } from '../cssLength';
import styles from './Picture.module.css';
import { useLaterTry } from './useLaterTry';

export type BlendMode =
  | ('multiply' | 'screen' | 'overlay' | 'darken' | 'lighten' | 'color-dodge' | 'color-burn' | 'hard-light')
  | ('soft-light' | 'difference' | 'exclusion' | 'hue' | 'saturation' | 'color' | 'luminosity');

export interface PictureLook {
  width?: Length;
  height?: Length;
  fit?: 'contain' | 'cover' | 'fill' | 'none' | 'scale-down';
  /** Which part is seen of a picture that doesn't fit, such as "left top". */
  position?: string;
  /** Fills the whole place with it, again and again. */
  repeat?: 'repeat' | 'repeat-x' | 'repeat-y';
  /** Takes the place of every colour in the picture. */
  color?: string;
  /** How that colour joins those of the picture instead. */
  blend?: BlendMode;
  /** What the picture tells; without it the picture is decoration. */
  alt?: string;
}

interface PictureProps extends PictureLook {
  /** Nothing while it is still being found out, null when there is none. */
  address: string | null | undefined;
  /** Stands in for a picture that can't be shown. */
  fallback?: ComponentChildren;
}

/** Keeps its place free from the start, and fades in when it has arrived. */
export function Picture(props: PictureProps) {
  return <OnePicture key={props.address} {...props} />;
}

function OnePicture(props: PictureProps) {
  const { address, fallback, width, height, fit = 'contain', position, repeat } = props;
  const { color, blend, alt = '' } = props;
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const image = useRef<HTMLImageElement>(null);
  const tint = useId();
  // One that the browser still has is there at once: it must not blink.
  useLayoutEffect(() => {
    if (image.current?.complete && image.current.naturalWidth) setState('shown');
  }, []);

  useLaterTry(state === 'failed', () => setState('loading'));

  const box = { width: cssLength(width), height: cssLength(height) };
  if (!address || state === 'failed') {
    const isMissing = address !== undefined;
    return (
      <span class={styles.place} style={box} role="img" aria-label={alt} aria-hidden={!alt}>
        {isMissing && fallback}
      </span>
    );
  }
  return (
    <>
      {color && <TintFilter id={tint} color={color} blend={blend} />}
      <img
        ref={image}
        class={styles.picture}
        loading="lazy"
        src={address}
        alt={alt}
        data-shown={state === 'shown'}
        style={{
          ...box,
          objectFit: fit,
          objectPosition: position,
          filter: color && `url(#${tint})`,
          ...(repeat && tiles(address, props)),
        }}
        onLoad={() => setState('shown')}
        onError={() => setState('failed')}
      />
    </>
  );
}

const TILE_SIZES = {
  contain: 'contain',
  cover: 'cover',
  fill: '100% 100%',
  none: 'auto',
  'scale-down': 'contain',
};

/** The ground of the image shows what the image itself, moved out of its own sight, can show only once. */
function tiles(
  address: string,
  { fit = 'contain', position = 'center', repeat }: PictureLook,
): CSSProperties {
  return {
    background: `url(${JSON.stringify(address)}) ${position} / ${TILE_SIZES[fit]} ${repeat}`,
    objectPosition: '200vw',
  };
}

/** A mask would do the same, but the browser hands no other site's picture to a mask. */
function TintFilter({ id, color, blend }: { id: string; color: string; blend?: BlendMode }) {
  return (
    <svg class={styles.filter} aria-hidden="true">
      <filter id={id} color-interpolation-filters="sRGB">
        <feFlood style={{ floodColor: color }} />
        {blend && <feBlend in2="SourceGraphic" mode={blend} />}
        <feComposite in2="SourceAlpha" operator="in" />
      </filter>
    </svg>
  );
}
