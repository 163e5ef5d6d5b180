import type { ComponentType } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { container } from '../../../core/Container';
import { cssLength } from '../../../widgets/cssLength';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { AssetPictures } from '../../../widgets/images/AssetPictures';
import { Picture, type PictureLook } from '../../../widgets/images/Picture';
import {
  alignment,
  color,
  flag,
  number,
  oneOf,
  or,
  required,
  script,
  size,
  text,
  textValue,
} from '../../format/attributes';
import { kind } from '../../format/kind';
import { Tappable } from '../Tappable';
import type { FinePictureProps } from './FinePicture';
import styles from './ImageView.module.css';

const FITS: Record<string, PictureLook['fit']> = {
  fill: 'fill',
  cover: 'cover',
  none: 'none',
  scaleDown: 'scale-down',
};
const REPEATS = { repeat: 'repeat', repeatX: 'repeat-x', repeatY: 'repeat-y' } as const;
/** These show the whole of one side, whatever becomes of the other. */
const SIDES: Record<string, PictureLook> = {
  fitWidth: { width: '100%', height: 'auto' },
  fitHeight: { width: 'auto', height: '100%' },
};
const SMALL = 48;

/** A picture from the web, or by its name one of the platform's. */
export const ImageView = kind(
  {
    url: required(or(textValue, '')),
    shape: text,
    dimension: size,
    width: number,
    height: number,
    size: number,
    radius: number,
    color,
    fit: text,
    alignment: text,
    click_event: script,

    colorBlendMode: text,
    repeat: oneOf(REPEATS),
    centerSlice: text,
    scale: number,
    filterQuality: oneOf({ none: 'pixelated' } as const),
    gaplessPlayback: flag,
  },
  ({ url, shape, dimension, width, height, size, radius, click_event, color, fit, ...more }, place) => {
    const { alignment: position, ...effects } = more;
    const isDrawing = /\.svg$/i.test(url.replace(/\?.*/, ''));
    const address = url && container.get(AssetPictures).assetDisplayUrl(url);
    const isOfPlatform = !url.startsWith('http');
    const fallback = isOfPlatform && <AppIcon name="image" size={Math.min(size ?? 34, 34)} />;

    if (shape === 'avatar') {
      const edge = (radius ?? width ?? SMALL / 2) * (isDrawing ? 1 : 2);
      const rim = isDrawing ? 4 : 0;
      const side = edge - 2 * rim;
      return (
        <Tappable context={place.context} script={click_event}>
          <div class={styles.avatar} style={{ padding: `${rim}px`, background: color }}>
            <Picture address={address} width={side} height={side} fit={isDrawing ? 'contain' : 'cover'} />
          </div>
        </Tappable>
      );
    }
    if (shape === 'icon') {
      return (
        <Tappable context={place.context} script={click_event}>
          <Picture address={address} fallback={fallback} width={size} height={size} />
        </Tappable>
      );
    }
    const box = {
      width: dimension.width ?? width ?? size ?? SMALL,
      height: dimension.height ?? height ?? size ?? SMALL,
    };
    const side = oneOf(SIDES)(fit);
    const isFree = !side && !(dimension.width ?? dimension.height ?? width ?? height ?? size);
    const look = {
      ...(isFree ? { width: '100%', height: '100%' } : box),
      ...side,
      color,
      fit: oneOf(FITS)(fit),
      // "topLeft" is "top left" to a style sheet.
      position: position?.replace(/[A-Z]/g, ' $&').toLowerCase(),
    };
    return (
      <Tappable
        context={place.context}
        script={click_event}
        class={side ? styles.cut : isFree ? styles.free : undefined}
        style={side && { width: cssLength(box.width), height: cssLength(box.height), ...alignment(position) }}
        data-icon={isDrawing && isOfPlatform}
      >
        <AnyPicture {...look} address={address} fallback={fallback} effects={effects} />
      </Tappable>
    );
  },
  'own',
);

/** The code for what few pictures have comes with the first of them. */
function AnyPicture({ effects, ...picture }: FinePictureProps) {
  const isFine = Object.values(effects).some(Boolean);
  const [Fine, setFine] = useState<ComponentType<FinePictureProps>>();
  useEffect(() => {
    if (!isFine) return;
    const loaded = import('./FinePicture').then((it) => it.FinePicture);
    loaded.catch(() => Picture).then((it) => setFine(() => it));
  }, [isFine]);
  if (!isFine) return <Picture {...picture} />;
  return Fine ? <Fine {...picture} effects={effects} /> : <Picture {...picture} address={undefined} />;
}
