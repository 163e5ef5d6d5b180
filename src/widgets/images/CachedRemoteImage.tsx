import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { container } from '../../core/Container';
import { useLaterTry } from '../stack/useLaterTry';
import { AssetPictures } from './AssetPictures';
import { Picture, type PictureLook } from './Picture';

interface CachedRemoteImageProps extends PictureLook {
  name: string;
  fallback: ComponentChildren;
}

/** A picture of the operator's asset server. */
export function CachedRemoteImage({ name, ...look }: CachedRemoteImageProps) {
  const [found, setFound] = useState<{ name: string; address: string | null }>();
  const [tries, setTries] = useState(1);
  useLaterTry(found?.address === null, () => setTries(tries + 1));
  useEffect(() => {
    let isWanted = true;
    void container
      .get(AssetPictures)
      .addressOf(name)
      .then((address) => isWanted && setFound({ name, address }));
    return () => {
      isWanted = false;
    };
  }, [name, tries]);
  return <Picture {...look} address={found?.name === name ? found.address : undefined} />;
}
