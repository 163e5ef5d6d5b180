import { useEffect, useRef, useState } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import type { Layer } from '../../core/navigation/PageStack';
import { translate } from '../../core/translations/translate';
import { chooseFile } from '../../platform/chooseFile';
import { photograph } from '../../platform/openCamera';
import { CameraPanel, openCameraPanel } from '../../widgets/camera/CameraPanel';
import { CameraView } from '../../widgets/camera/CameraView';
import { TextButton } from '../../widgets/sheets/TextButton';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import type { CardReader } from './CardReader';
import type { IdentityCard } from './readCard';
import styles from './scanCard.module.css';

const NEEDS_HELP_MS = 12_000;

export interface ScannedCard {
  card: IdentityCard;
  /** On which it could be read. */
  photo: Blob;
}

/** Looks through the camera until it can read a card. Gives nothing when the customer closes it before. */
export function scanCard(reader: CardReader): Promise<ScannedCard | undefined> {
  return openCameraPanel<ScannedCard>((layer) => <CardScanner reader={reader} layer={layer} />);
}

function CardScanner({ reader, layer }: { reader: CardReader; layer: Layer<ScannedCard> }) {
  const video = useRef<HTMLVideoElement>(null);
  const [needsHelp, setNeedsHelp] = useState(false);
  const [look] = useState(() => lookForCard(reader, layer));

  useEffect(() => {
    const timer = setTimeout(() => setNeedsHelp(true), NEEDS_HELP_MS);
    return () => clearTimeout(timer);
  }, []);

  async function readPhoto(): Promise<void> {
    const photo = await chooseFile('image/*');
    if (!photo) return;
    const card = await whileWaiting(() => reader.read(photo)).catch(() => undefined);
    if (card) layer.close({ card, photo });
    else showErrorToast(translate('CARD_SCANNER.UNREADABLE'));
  }

  return (
    <CameraPanel
      hint={translate(needsHelp ? 'CARD_SCANNER.HELP' : 'CARD_SCANNER.HINT')}
      onClose={() => layer.close()}
      buttons={
        <div class={styles.photo}>
          <TextButton
            icon="image"
            label={translate('CARD_SCANNER.CHOOSE_PHOTO')}
            onTap={() => void readPhoto()}
          />
        </div>
      }
    >
      <CameraView video={video} side="environment" look={look}>
        <div class={styles.frame} />
      </CameraView>
    </CameraPanel>
  );
}

/** Closes the layer with the first card that it is sure of. */
function lookForCard(reader: CardReader, layer: Layer<ScannedCard>) {
  let last: IdentityCard | undefined;
  return async (picture: HTMLVideoElement) => {
    try {
      const card = await reader.read(picture);
      // Names have no check digit: where they are not clear, two looks have to agree.
      if (card && (card.hasClearNames || JSON.stringify(card) === JSON.stringify(last)))
        layer.close({ card, photo: await photograph(picture) });
      last = card;
    } catch (error) {
      debugLog('The card reader gave up', error);
      layer.close();
      showErrorToast(translate('CARD_SCANNER.BROKEN'));
    }
  };
}
