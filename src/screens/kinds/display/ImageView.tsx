import { container } from '../../../core/Container';
import { cssLength } from '../../../widgets/cssLength';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { AssetPictures } from '../../../widgets/images/AssetPictures';
import { type BlendMode, Picture, type PictureLook } from '../../../widgets/images/Picture';
import { color, number, oneOf, or, required, script, size, text, textValue } from '../../format/attributes';
import { kind } from '../../format/kind';
import { Tappable } from '../Tappable';
import styles from './ImageView.module.css';

const FITS: Record<string, PictureLook['fit']> = {
  fill: 'fill',
  cover: 'cover',
  none: 'none',
  scaleDown: 'scale-down',
};
const BLENDS: Record<string, BlendMode> = {
  multiply: 'multiply',
  modulate: 'multiply',
  screen: 'screen',
  overlay: 'overlay',
  darken: 'darken',
  lighten: 'lighten',
  colorDodge: 'color-dodge',
  colorBurn: 'color-burn',
  hardLight: 'hard-light',
  softLight: 'soft-light',
  difference: 'difference',
  exclusion: 'exclusion',
  hue: 'hue',
  saturation: 'saturation',
  color: 'color',
  luminosity: 'luminosity',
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
    colorBlendMode: oneOf(BLENDS),
    fit: text,
    repeat: oneOf(REPEATS),
    alignment: text,
    click_event: script,
  },
  ({ url, shape, dimension, width, height, size, radius, click_event, ...look }, place) => {
    const isDrawing = /\.svg$/i.test(url.replace(/\?.*/, ''));
    const address = url && container.get(AssetPictures).assetDisplayUrl(url);
    const fallback = !url.startsWith('http') && <AppIcon name="image" size={Math.min(size ?? 34, 34)} />;

    if (shape === 'avatar') {
      const edge = (radius ?? width ?? SMALL / 2) * (isDrawing ? 1 : 2);
      return (
        <Tappable context={place.context} script={click_event}>
          <div class={styles.avatar} style={{ padding: isDrawing ? '4px' : 0, background: look.color }}>
            <Picture address={address} width={edge} height={edge} fit={isDrawing ? 'contain' : 'cover'} />
          </div>
        </Tappable>
      );
    }
    const box = {
      width: dimension.width ?? width ?? size ?? SMALL,
      height: dimension.height ?? height ?? size ?? SMALL,
    };
    const picture: PictureLook =
      shape === 'icon' ? { width: size, height: size } : { ...box, ...readLook(look) };
    const side = oneOf(SIDES)(look.fit);
    if (!side && shape !== 'icon' && !(dimension.width ?? dimension.height ?? width ?? height ?? size)) {
      return (
        <Tappable context={place.context} script={click_event} class={styles.free}>
          <Picture {...picture} width="100%" height="100%" address={address} fallback={fallback} />
        </Tappable>
      );
    }
    return (
      <Tappable
        context={place.context}
        script={click_event}
        class={side && styles.cut}
        style={side && { width: cssLength(box.width), height: cssLength(box.height) }}
      >
        <Picture {...picture} {...side} address={address} fallback={fallback} />
      </Tappable>
    );
  },
  'own',
);

interface Look {
  color?: string;
  colorBlendMode?: BlendMode;
  fit?: string;
  repeat?: PictureLook['repeat'];
  alignment?: string;
}

/** "topLeft" is "top left" to a style sheet. */
function readLook({ color, colorBlendMode, fit, repeat, alignment }: Look): PictureLook {
  const position = alignment?.replace(/[A-Z]/g, ' $&').toLowerCase();
  return { color, blend: colorBlendMode, fit: oneOf(FITS)(fit), repeat, position };
}
