import type { ComponentChildren, RefObject } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { onForegroundChange } from '../../platform/foreground';
import { type CameraSide, openCamera } from '../../platform/openCamera';
import styles from './CameraView.module.css';

interface CameraViewProps {
  video: RefObject<HTMLVideoElement | null>;
  side: CameraSide;
  /** Once there is a picture. */
  onReady?: () => unknown;
  /** Lies over the picture, such as a frame to aim with. */
  children?: ComponentChildren;
}

/** What a camera sees. It is on for as long as this is drawn and the app is in front. */
export function CameraView({ video, side, onReady, children }: CameraViewProps) {
  const isInFront = useForeground();
  const [isBroken, setBroken] = useState(false);

  useEffect(() => {
    if (!isInFront) return;
    let isWanted = true;
    const opening = openCamera(video.current as HTMLVideoElement, side);
    opening.then(
      () => isWanted && onReady?.(),
      (error) => {
        debugLog('The camera shows nothing', error);
        if (isWanted) setBroken(true);
      },
    );
    return () => {
      isWanted = false;
      setBroken(false);
      opening.then(
        (close) => close(),
        () => {},
      );
    };
  }, [side, isInFront]);

  return (
    <div class={styles.view}>
      <video ref={video} class={side === 'user' ? styles.mirror : styles.picture} muted playsInline />
      {isBroken ? (
        <p class={styles.problem} role="alert">
          {translate('CAMERA.BROKEN')}
        </p>
      ) : (
        children
      )}
    </div>
  );
}

/** A call that comes in takes the camera away; afterwards it has to be opened again. */
function useForeground(): boolean {
  const [isInFront, setInFront] = useState(true);
  useEffect(() => onForegroundChange(setInFront), []);
  return isInFront;
}
