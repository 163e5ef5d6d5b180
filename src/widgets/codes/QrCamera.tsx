import type { RefObject } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { loadOnTap } from '../../backend/loadOnTap';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import type { CameraSide } from '../../platform/openCamera';
import { CameraView } from '../camera/CameraView';
import { showErrorToast } from '../toasts/showErrorToast';
import { loadQrReader, type QrReader, type ScannedCode } from './loadQrReader';
import styles from './QrCamera.module.css';

interface QrCameraProps {
  video?: RefObject<HTMLVideoElement | null>;
  side?: CameraSide;
  onReady?: () => unknown;
  /** Receives the first code that is seen, once. */
  onCode: (code: ScannedCode) => void;
  /** Nothing can be read: the customer has been told why. */
  onGone: () => void;
}

/** The camera's picture with a frame for the code. */
export function QrCamera({ video, side = 'environment', onReady, onCode, onGone }: QrCameraProps) {
  const ownVideo = useRef<HTMLVideoElement>(null);
  const reader = useRef<QrReader>(undefined);

  // It comes while the camera starts.
  useEffect(() => {
    let isWanted = true;
    loadOnTap(loadQrReader).then(
      (read) => {
        if (isWanted) reader.current = read;
      },
      (error) => {
        debugLog('There is no reader for codes', error);
        if (isWanted) onGone();
      },
    );
    return () => {
      isWanted = false;
      reader.current = undefined;
    };
  }, []);

  /** There is no camera, or the customer keeps it from the app. */
  const giveUp = () => {
    showErrorToast(translate('SCANNER.BROKEN'));
    onGone();
  };
  const look = async (picture: HTMLVideoElement) => {
    const code = await reader.current?.(picture);
    if (!code?.text || !reader.current) return;
    reader.current = undefined;
    onCode(code);
  };
  return (
    <div class={styles.camera}>
      <CameraView video={video ?? ownVideo} side={side} onReady={onReady} look={look} onBroken={giveUp}>
        <div class={styles.frame} />
      </CameraView>
    </div>
  );
}
