import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { imageFromSource } from '../../../widgets/images/imageFromSource';
import styles from './ShopPicture.module.css';

interface ShopPictureProps {
  source: string;
  /** How much wider than high it is; without one it fills its place. */
  ratio?: number;
}

/**
 * Pictures are most of what a shop weighs: each is fetched when it comes into sight. Its place is kept from the start,
 * so that nothing moves when it arrives. (Browsers that load "lazily" fetch several screens ahead.)
 */
export function ShopPicture({ source, ratio }: ShopPictureProps) {
  const place = useRef<HTMLSpanElement>(null);
  const [isNear, setNear] = useState(false);

  useLayoutEffect(() => {
    // What is in sight at once, such as a list that one comes back to, must not blink.
    const { top, left, width } = place.current!.getBoundingClientRect();
    if (width && top < innerHeight && left < innerWidth) return setNear(true);
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && setNear(true), {
      scrollMargin: '100px',
    });
    observer.observe(place.current!);
    return () => observer.disconnect();
  }, []);

  // Of a carousel only the one in front: the last one lies beside it as well.
  const isUrgent = !place.current?.closest('[inert]');
  return (
    <span ref={place} class={styles.place} style={ratio ? { aspectRatio: ratio } : { height: '100%' }}>
      {isNear && imageFromSource(source, { width: '100%', height: '100%', fit: 'cover', isUrgent })}
    </span>
  );
}
