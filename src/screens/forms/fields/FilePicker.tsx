import { useState } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { encodeBase64 } from '../../../script';
import { PickedFileTile, type PickedMedia } from '../../../widgets/fields/PickedFileTile';
import { number, or, required, script, text, textValue } from '../../format/attributes';
import { kind } from '../../format/kind';
import { pickMedia } from '../../media/pickMedia';
import { FieldPlace } from '../FieldPlace';
import { useField } from '../useField';
import styles from './FilePicker.module.css';

/** Pictures, films or other files, which the form holds in Base64. */
export const FilePicker = kind(
  {
    name: required(text),
    fileType: required(text),
    labelText: textValue,
    maxFiles: or(number, 1),
    quality: or(number, 60),
    width: number,
    height: number,
    maxDuration: number,
    onChange: script,
  },
  (node, place) => {
    const { labelText, maxFiles, fileType, maxDuration, ...limits } = node;
    const field = useField<readonly string[]>(place, { ...node, value: [] });
    const [files, setFiles] = useState<readonly PickedMedia[]>([]);

    function take(next: readonly PickedMedia[]): void {
      setFiles(next);
      field.change(next.flatMap(({ bytes }) => (bytes ? [encodeBase64(bytes)] : [])));
    }

    async function pick(replaced?: PickedMedia): Promise<void> {
      const file = await pickMedia(fileType, {
        ...limits,
        hint: labelText ?? '',
        maxDuration: maxDuration && maxDuration / 1000,
      });
      if (!file) return;
      const hasPlace = replaced && files.includes(replaced);
      take(hasPlace ? files.map((other) => (other === replaced ? file : other)) : [...files, file]);
    }

    return (
      <FieldPlace>
        {labelText && <p class={styles.label}>{labelText}</p>}
        <div class={styles.tiles}>
          {files.map((file, index) => (
            <PickedFileTile
              key={index}
              file={file}
              onTap={() => pick(file)}
              onRemove={() => take(files.filter((other) => other !== file))}
            />
          ))}
          {files.length < maxFiles && <PickedFileTile onTap={() => pick()} />}
        </div>
        {files.some(({ bytes }) => !bytes) && (
          <p class={styles.error} role="alert">
            {translate('MEDIA.UNREADABLE')}
          </p>
        )}
      </FieldPlace>
    );
  },
);
