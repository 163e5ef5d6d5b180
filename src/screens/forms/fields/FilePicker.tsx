import { translate } from '../../../core/translations/translate';
import { decodeBase64, encodeBase64 } from '../../../script';
import { PickedFileTile, type PickedMedia } from '../../../widgets/fields/PickedFileTile';
import { number, or, required, script, text, textValue } from '../../format/attributes';
import { kind } from '../../format/kind';
import { pickMedia } from '../../media/pickMedia';
import { FieldPlace } from '../FieldPlace';
import { useField } from '../useField';
import styles from './FilePicker.module.css';

const NO_TEXTS: readonly string[] = [];

/** The files behind the texts that a form holds. Some can't be read, and so have none. */
const filesBehind = new WeakMap<readonly string[], readonly PickedMedia[]>();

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
    const field = useField<readonly string[]>(place, {
      ...node,
      value: NO_TEXTS,
      read(given) {
        const texts = Array.isArray(given) ? given : NO_TEXTS;
        // Fails for what is no file, and the field stays as it is.
        filesOf(texts, fileType);
        return texts;
      },
    });
    const files = filesOf(field.value.value, fileType);

    function take(next: readonly PickedMedia[]): void {
      const texts = next.flatMap(({ bytes }) => (bytes ? [encodeBase64(bytes)] : []));
      filesBehind.set(texts, next);
      field.change(texts);
    }

    async function pick(replaced?: PickedMedia): Promise<void> {
      const file = await pickMedia(fileType, {
        ...limits,
        hint: labelText ?? '',
        maxDuration: maxDuration && maxDuration / 1000,
      });
      if (!file) return;
      const now = filesOf(field.value.peek(), fileType);
      const hasPlace = replaced && now.includes(replaced);
      take(hasPlace ? now.map((other) => (other === replaced ? file : other)) : [...now, file]);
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
              onRemove={() => take(files.filter((other) => other !== file))}
            />
          ))}
          {files.length < maxFiles && <PickedFileTile onTap={() => pick()} />}
        </div>
      </FieldPlace>
    );
  },
);

/** A script that fills the field hands over the texts alone. */
function filesOf(texts: readonly string[], fileType: string): readonly PickedMedia[] {
  const known = filesBehind.get(texts);
  if (known) return known;
  const kind = fileType === 'image' ? 'image' : 'document';
  const files = texts.map((text) => ({ kind, name: '', bytes: new Uint8Array(decodeBase64(text)) }) as const);
  filesBehind.set(texts, files);
  return files;
}
