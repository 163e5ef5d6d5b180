import { useRef, useState } from 'preact/hooks';
import type { Layer } from '../../core/navigation/PageStack';
import { translate } from '../../core/translations/translate';
import { lampOf } from '../../platform/lampOf';
import type { CameraSide } from '../../platform/openCamera';
import { CameraPanel, openCameraPanel } from '../camera/CameraPanel';
import { HeaderButton } from '../frames/HeaderButton';
import type { ScannedCode } from './loadQrReader';
import { QrCamera } from './QrCamera';

/** Reads the text of a code with the camera. Gives nothing when the customer closes it before, or keeps it from the app. */
export async function scanQrCode(hint?: string): Promise<string | undefined> {
  return (await scanCode(hint))?.text;
}

/** The same, for whoever has to know what kind of code it was. */
export function scanCode(hint = translate('SCANNER.HINT')): Promise<ScannedCode | undefined> {
  return openCameraPanel<ScannedCode>((layer) => <QrScanner hint={hint} layer={layer} />);
}

function QrScanner({ hint, layer }: { hint: string; layer: Layer<ScannedCode> }) {
  const video = useRef<HTMLVideoElement>(null);
  const [side, setSide] = useState<CameraSide>('environment');
  const [hasLamp, setHasLamp] = useState(false);
  const [isLit, setLit] = useState(false);

  const light = async (isOn: boolean) => {
    await lampOf(video.current!)?.(isOn);
    setLit(isOn);
  };
  // Another camera has another lamp, or none.
  const turnRound = () => {
    setHasLamp(false);
    setLit(false);
    setSide(side === 'user' ? 'environment' : 'user');
  };
  return (
    <CameraPanel
      hint={hint}
      onClose={() => layer.close()}
      buttons={
        <>
          {hasLamp ? (
            <HeaderButton
              icon={isLit ? 'lamp-off' : 'lamp'}
              label={translate(isLit ? 'SCANNER.LAMP_OFF' : 'SCANNER.LAMP_ON')}
              onTap={() => light(!isLit)}
            />
          ) : (
            <span />
          )}
          <span />
          <HeaderButton icon="camera-turn" label={translate('CAMERA.TURN')} onTap={turnRound} />
        </>
      }
    >
      <QrCamera
        video={video}
        side={side}
        onReady={() => setHasLamp(lampOf(video.current!) !== undefined)}
        onCode={(code) => layer.close(code)}
        onGone={() => layer.close()}
      />
    </CameraPanel>
  );
}
