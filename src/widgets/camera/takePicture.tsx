import { useRef, useState } from 'preact/hooks';
import type { Layer } from '../../core/navigation/PageStack';
import { translate } from '../../core/translations/translate';
import { type CameraSide, photograph } from '../../platform/openCamera';
import { HeaderButton } from '../frames/HeaderButton';
import { useObjectUrl } from '../images/useObjectUrl';
import { useSingleRun } from '../useSingleRun';
import { CameraPanel, openCameraPanel } from './CameraPanel';
import { CameraVerdict } from './CameraVerdict';
import { CameraView } from './CameraView';
import { Shutter } from './Shutter';

export interface PictureWish {
  /** What to photograph. */
  hint: string;
  /** The camera to begin with; the customer may turn it round. */
  side?: CameraSide;
}

/**
 * Takes a photo without leaving the app: a cheap phone that has to open its own camera app often throws out the
 * browser, and all that was typed with it. Gives nothing when the customer closes the camera.
 */
export function takePicture(wish: PictureWish): Promise<File | undefined> {
  return openCameraPanel<File>((layer) => <PictureCamera {...wish} layer={layer} />);
}

function PictureCamera({ hint, side = 'environment', layer }: PictureWish & { layer: Layer<File> }) {
  const video = useRef<HTMLVideoElement>(null);
  const [shownSide, setSide] = useState(side);
  const [isReady, setReady] = useState(false);
  const [photo, setPhoto] = useState<File>();
  const { run: shoot } = useSingleRun(async () => setPhoto(await photograph(video.current!)));

  if (photo) {
    return (
      <CameraVerdict
        question={translate('CAMERA.IS_CLEAR')}
        onClose={() => layer.close()}
        onAgain={() => setPhoto(undefined)}
        onUse={() => layer.close(photo)}
      >
        <Photo file={photo} />
      </CameraVerdict>
    );
  }
  const turnRound = () => {
    setReady(false);
    setSide(shownSide === 'user' ? 'environment' : 'user');
  };
  return (
    <CameraPanel
      hint={hint}
      onClose={() => layer.close()}
      buttons={
        <>
          <span />
          <Shutter takes="photo" label={translate('CAMERA.SHOOT')} isReady={isReady} onTap={shoot} />
          <HeaderButton icon="refresh" label={translate('CAMERA.TURN')} onTap={turnRound} />
        </>
      }
    >
      <CameraView video={video} side={shownSide} onReady={() => setReady(true)} />
    </CameraPanel>
  );
}

function Photo({ file }: { file: File }) {
  const address = useObjectUrl(file);
  return address ? <img src={address} alt="" /> : null;
}
