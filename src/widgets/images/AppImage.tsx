import type { ComponentChild } from 'preact';
import { AppIcon, type IconName } from '../icons/AppIcon';
import iconTable from '../icons/icons.json';
import { CachedRemoteImage } from './CachedRemoteImage';
import { imageFromSource } from './imageFromSource';
import { climbsOut } from './imageProviderFor';
import { Picture, type PictureLook } from './Picture';

interface AppImageProps extends PictureLook {
  /**
   * The name of one of the app's icons, a picture that came with the app ("assets/v1/…", "photo.png"), a web address,
   * a drawing of the service designer ("zui://…") or a bank's logo ("icbank-7.jpg").
   */
  source: string | undefined;
  /** Width and height, where they are not given themselves. */
  size?: number;
}

type Draw = (source: string, look: PictureLook) => ComponentChild;

/** The first row whose test fits the source draws it. */
const KINDS: readonly (readonly [test: RegExp, draw: Draw])[] = [
  [/^zui:\/\//, drawServiceIcon],
  [/^icbank/, drawBankLogo],
  [/^https?:/, (source, look) => <Picture {...look} address={source} fallback={missing(look)} />],
  [/^(assets\/|data:|blob:|\/)|\.(png|jpe?g|gif)$/, imageFromSource],
  [/./, buildAppIcon],
];

/** Every picture and icon of the app, whatever way it is named. */
export function AppImage({ source, size, width, height, ...look }: AppImageProps) {
  if (!source) return null;
  const draw = KINDS.find(([test]) => test.test(source))?.[1];
  const edge = size ?? (width === undefined && height === undefined ? 20 : undefined);
  return <>{draw?.(source, { ...look, width: width ?? edge, height: height ?? edge })}</>;
}

function drawServiceIcon(source: string, look: PictureLook): ComponentChild {
  const name = source.slice('zui://'.length);
  const fallback = icon('mini-service', look);
  if (name.startsWith('http')) return <Picture {...look} address={name} fallback={fallback} />;
  return <CachedRemoteImage {...look} name={name} fallback={fallback} />;
}

function drawBankLogo(source: string, look: PictureLook): ComponentChild {
  const name = source.slice('icbank-'.length).toLowerCase();
  const fallback = <Picture {...look} address="/assets/v1/images/ic_bank.png" />;
  return /[/\\]/.test(name) ? fallback : <CachedRemoteImage {...look} name={name} fallback={fallback} />;
}

function buildAppIcon(source: string, look: PictureLook): ComponentChild {
  const name = source.replace(/\.svg$/, '');
  if (Object.hasOwn(iconTable, name)) return icon(name as IconName, look);
  const address = climbsOut(name) ? null : `/assets/v1/svg/${name}.svg`;
  return <Picture {...look} address={address} fallback={missing(look)} />;
}

/** Says that there should be a picture, without shouting it across a large place. */
function missing(look: PictureLook): ComponentChild {
  return icon('image', look, 24);
}

function icon(name: IconName, { width, height, color }: PictureLook, largest = Infinity): ComponentChild {
  const edges = [width, height].filter((length) => typeof length === 'number');
  return <AppIcon name={name} size={edges.length ? Math.min(...edges, largest) : undefined} color={color} />;
}
