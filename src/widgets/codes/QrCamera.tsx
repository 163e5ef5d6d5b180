import type { RefObject } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import type { CameraSide } from '../../platform/openCamera';
import { CameraView } from '../camera/CameraView';
import { loadQrReader, type QrReader } from './loadQrReader';
import styles from './QrCamera.module.css';

interface QrCameraProps {
  video?: RefObject<HTMLVideoElement | null>;
  side?: CameraSide;
  onReady?: () => unknown;
  /** Receives the text of the first code that is seen, once. */
  onCode: (text: string) => void;
  /** There is no camera, the customer keeps it from the app, or the reader could not be fetched. */
  onBroken: () => void;
}

/** The camera's picture with a frame for the code. */
export function QrCamera({ video, side = 'environment', onReady, onCode, onBroken }: QrCameraProps) {
  const ownVideo = useRef<HTMLVideoElement>(null);
  const reader = useRef<QrReader>(undefined);

  // It comes while the camera starts.
  useEffect(() => {
    let isWanted = true;
    loadQrReader().then(
      (read) => {
        if (isWanted) reader.current = read;
      },
      (error) => {
        debugLog('There is no reader for codes', error);
        if (isWanted) onBroken();
      },
    );
    return () => {
      isWanted = false;
      reader.current = undefined;
    };
  }, []);

  const look = async (picture: HTMLVideoElement) => {
    const text = await reader.current?.(picture);
    if (!text || !reader.current) return;
    reader.current = undefined;
    onCode(text);
  };
  return (
    <div class={styles.camera}>
      <CameraView video={video ?? ownVideo} side={side} onReady={onReady} look={look} onBroken={onBroken}>
        <div class={styles.frame} />
      </CameraView>
    </div>
  );
}
