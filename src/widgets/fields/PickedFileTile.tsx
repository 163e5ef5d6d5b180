import { translate } from '../../core/translations/translate';
import { AppIcon } from '../icons/AppIcon';
import { useObjectUrl } from '../images/useObjectUrl';
import styles from './PickedFileTile.module.css';

export interface PickedMedia {
  kind: 'image' | 'video' | 'document';
  name: string;
  bytes?: Uint8Array<ArrayBuffer>;
}

interface PickedFileTileProps {
  /** Without one the tile asks for a file. */
  file?: PickedMedia;
  onTap?: () => unknown;
  onRemove?: () => unknown;
}

/** One file that the customer has picked for a form, or the place of the next. */
export function PickedFileTile({ file, onTap, onRemove }: PickedFileTileProps) {
  return (
    <div class={styles.tile}>
      {onTap ? (
        <button
          type="button"
          class={file ? styles.file : styles.next}
          aria-label={file ? file.name : translate('PICKED_FILE.ADD')}
          onClick={onTap}
        >
          {file ? <FileView file={file} /> : <AppIcon name="add" size={34} />}
        </button>
      ) : (
        <div class={styles.file}>{file && <FileView file={file} />}</div>
      )}
      {file && onRemove && (
        <button
          type="button"
          class={styles.remove}
          aria-label={translate('PICKED_FILE.REMOVE', { params: { NAME: file.name } })}
          onClick={onRemove}
        >
          <AppIcon name="close" size={14} />
        </button>
      )}
    </div>
  );
}

function FileView({ file }: { file: PickedMedia }) {
  if (file.kind !== 'image') return <span class={styles.name}>{file.name}</span>;
  if (!file.bytes) return <span class={styles.name}>{translate('PICKED_FILE.NO_PREVIEW')}</span>;
  return <Preview bytes={file.bytes} />;
}

function Preview({ bytes }: { bytes: Uint8Array<ArrayBuffer> }) {
  const address = useObjectUrl(bytes);
  return address ? <img class={styles.preview} src={address} alt="" /> : null;
}
