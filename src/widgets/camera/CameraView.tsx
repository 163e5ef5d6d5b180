import type { ComponentChildren, RefObject } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { pause } from '../../core/values/pause';
import { onForegroundChange } from '../../platform/foreground';
import { type CameraSide, openCamera } from '../../platform/openCamera';
import { useInSight } from '../stack/useInSight';
import styles from './CameraView.module.css';

interface CameraViewProps {
  video: RefObject<HTMLVideoElement | null>;
  side: CameraSide;
  /** Whether it listens too, for a film. */
  withSound?: boolean;
  /** Once there is a picture. */
  onReady?: () => unknown;
  /** Gets the picture again and again, each time when it is done with the last one. It must not fail. */
  look?: (picture: HTMLVideoElement) => unknown;
  /** Replaces the words for a camera that shows nothing. */
  onBroken?: () => void;
  /** Lies over the picture, such as a frame to aim with. */
  children?: ComponentChildren;
}

const BETWEEN_LOOKS_MS = 100;

/** What a camera sees. It is on for as long as somebody can see this. */
export function CameraView(props: CameraViewProps) {
  const { video, side, withSound, onReady, look, onBroken, children } = props;
  const isForeground = useForeground();
  const isInFront = useInSight() && isForeground;
  const [isBroken, setBroken] = useState(false);

  useEffect(() => {
    if (!isInFront) return;
    const picture = video.current as HTMLVideoElement;
    let isWanted = true;
    const opening = openCamera(picture, side, withSound);
    const keepLooking = async () => {
      while (isWanted && look) {
        await look(picture);
        await pause(BETWEEN_LOOKS_MS);
      }
    };
    opening.then(
      () => {
        if (!isWanted) return;
        onReady?.();
        void keepLooking();
      },
      (error) => {
        debugLog('The camera shows nothing', error);
        if (!isWanted) return;
        if (onBroken) onBroken();
        else setBroken(true);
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
