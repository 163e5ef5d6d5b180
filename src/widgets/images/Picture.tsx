import type { ComponentChildren, CSSProperties } from 'preact';
import { useId, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { cssLength, type Length } from '../cssLength';
import { useLaterTry } from '../stack/useLaterTry';
import styles from './Picture.module.css';

export interface PictureLook {
  width?: Length;
  height?: Length;
  fit?: 'contain' | 'cover' | 'fill' | 'none' | 'scale-down';
  /** Which part is seen of a picture that doesn't fit, such as "left top". */
  position?: string;
  /** Takes the place of every colour in the picture. */
  color?: string;
  /** What the picture tells; without it the picture is decoration. */
  alt?: string;
  /** Fetches it at once, for those who have made sure that it will be seen. */
  isUrgent?: boolean;
}

export interface PictureProps extends PictureLook {
  /** Nothing while it is still being found out, null when there is none. */
  address: string | null | undefined;
  /** Stands in for a picture that can't be shown. */
  fallback?: ComponentChildren;
  /** How many of its dots make one of the page's. */
  scale?: number;
  style?: CSSProperties;
}

/** Keeps its place free from the start, and fades in when it has arrived. */
export function Picture(props: PictureProps) {
  return <OnePicture key={props.address} {...props} />;
}

function OnePicture(props: PictureProps) {
  const {
    address,
    fallback,
    width,
    height,
    fit = 'contain',
    position,
    color,
    alt = '',
    isUrgent,
    scale,
    style,
  } = props;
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
      {color && <TintFilter id={tint} color={color} />}
      <img
        ref={image}
        class={styles.picture}
        loading={isUrgent ? 'eager' : 'lazy'}
        src={address}
        srcset={scale ? `${address.replaceAll(' ', '%20')} ${scale}x` : undefined}
        alt={alt}
        data-shown={state === 'shown'}
        style={{
          ...box,
          objectFit: fit,
          objectPosition: position,
          filter: color && `url(#${tint})`,
          ...style,
        }}
        onLoad={() => setState('shown')}
        onError={() => setState('failed')}
      />
    </>
  );
}

/** A mask would do the same, but the browser hands no other site's picture to a mask. */
function TintFilter({ id, color }: { id: string; color: string }) {
  return (
    <svg class={styles.filter} aria-hidden="true">
      <filter id={id} color-interpolation-filters="sRGB">
        <feFlood style={{ floodColor: color }} />
        <feComposite in2="SourceAlpha" operator="in" />
      </filter>
    </svg>
  );
}
