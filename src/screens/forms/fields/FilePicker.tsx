import { translate } from '../../../core/translations/translate';
import { decodeBase64, encodeBase64 } from '../../../script';
import { PickedFileTile, type PickedMedia } from '../../../widgets/fields/PickedFileTile';
import { number, or, required, script, text, textValue } from '../../format/attributes';
import { kind } from '../../format/kind';
import { pickMedia } from '../../media/pickMedia';
import { FieldPlace } from '../FieldPlace';
import { useField } from '../useField';
import styles from './FilePicker.module.css';

interface PickedFile extends PickedMedia {
  /** What the form sends of it, in Base64; nothing of a file that can't be read. */
  text?: string;
}

const NO_FILES: readonly PickedFile[] = [];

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
    const field = useField<readonly PickedFile[]>(place, {
      ...node,
      value: NO_FILES,
      read: (given) => (Array.isArray(given) ? given.map((file) => readFile(file, fileType)) : NO_FILES),
      hold: textsIn,
    });
    field.send = textsIn;
    const files = field.value.value;

    async function pick(replaced?: PickedFile): Promise<void> {
      const file = await pickMedia(fileType, {
        ...limits,
        hint: labelText ?? '',
        maxDuration: maxDuration && maxDuration / 1000,
      });
      if (!file) return;
      const picked = { ...file, text: file.bytes && encodeBase64(file.bytes) };
      const now = field.value.peek();
      const hasPlace = replaced && now.includes(replaced);
      field.change(hasPlace ? now.map((other) => (other === replaced ? picked : other)) : [...now, picked]);
    }

    return (
      <FieldPlace error={files.some(({ bytes }) => !bytes) ? translate('MEDIA.UNREADABLE') : null}>
        {labelText && <p class={styles.label}>{labelText}</p>}
        <div class={styles.tiles}>
          {files.map((file, index) => (
            <PickedFileTile
              key={index}
              file={file}
              onTap={() => pick(file)}
              onRemove={() => field.change(files.filter((other) => other !== file))}
            />
          ))}
          {files.length < maxFiles && <PickedFileTile onTap={() => pick()} />}
        </div>
      </FieldPlace>
    );
  },
);

const textsIn = (files: readonly PickedFile[]): string[] => files.flatMap(({ text }) => text ?? []);

/** A script hands over the texts alone. */
function readFile(given: unknown, fileType: string): PickedFile {
  if (typeof given !== 'string') return given as PickedFile;
  return {
    kind: fileType === 'image' ? 'image' : 'document',
    name: '',
    text: given,
    bytes: new Uint8Array(decodeBase64(given)),
  };
}
