import type { ComponentChildren } from 'preact';
import { useMemo } from 'preact/hooks';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { fieldsOf } from '../../../core/values/fieldReaders';
import { fromScript, real, runScriptSafely, runScriptSafelyAsync, scriptText } from '../../../script';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { useObjectUrl } from '../../../widgets/images/useObjectUrl';
import { useStore } from '../../../widgets/useStore';
import {
  type AttributeType,
  boolean,
  flag,
  node,
  number,
  oneOf,
  or,
  required,
  script,
  text,
  textValue,
} from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { type Attributes, kind } from '../../format/kind';
import type { Place } from '../../format/Place';
import { useVariables } from '../../format/useVariables';
import { type FileKind, Uploader, type UploaderSettings } from '../../media/Uploader';
import styles from './WuruFileUploader.module.css';

/** How many lines the film keeps. */
const FILM_SIZES = {
  hd: 1080,
  md: 540,
  sd: 360,
  '640x480': 480,
  '960x540': 540,
  '1280x720': 720,
  '1920x1080': 1080,
};

/** An object, or a script that makes one. */
const record: AttributeType<Readonly<Record<string, unknown>>> = (raw, place) => {
  const made = fromScript(typeof raw === 'string' ? runScriptSafely(raw, place.context) : raw);
  return fieldsOf(made);
};

/** The first that a text such as "image/png,video/mp4" names; any file where it names none, or a document, too. */
const fileKind: AttributeType<FileKind | undefined> = (raw) => {
  const accepted = text(raw);
  if (accepted === undefined) return undefined;
  if (/application|text|pdf|doc|xls/.test(accepted)) return 'any';
  return (['video', 'audio', 'image'] as const).find((each) => accepted.includes(each)) ?? 'any';
};

const attributes = {
  accept: required(fileKind),
  target: required(textValue),
  headers: record,
  fieldName: or(text, ''),
  body: record,
  mutlipart: flag,
  preview: or(boolean, true),
  width: or(number, 100),
  height: or(number, 100),
  button: text,
  reportOpacity: or(number, 0.5),
  reportBuilder: node,
  onReport: script,
  onDone: script,
  onError: script,
  maxFileSize: number,
  imageQuality: number,
  imageWidth: number,
  imageHeight: number,
  videoMaxDuration: number,
  videoFrame: or(number, 30),
  compressionQuality: or(oneOf(FILM_SIZES), FILM_SIZES.md),
};

/** A box that sends a file as soon as the customer has picked it. */
export const WuruFileUploader = kind(attributes, (node, place) => {
  const uploader = useStore(() => new Uploader(readSettings(node, place)));
  const face = useMemo(() => readFace(node.button), [node.button]);
  const task = uploader.task.value;
  const file = uploader.file.value;
  const size = { width: `${node.width}px`, height: `${node.height}px` };
  const progress = task && (
    <div class={styles.progress} style={{ opacity: node.reportOpacity }}>
      <Progress
        share={uploader.progress.value}
        builder={task === 'sending' ? node.reportBuilder : undefined}
        place={place}
      />
    </div>
  );

  if (!file && !task) {
    return (
      <button
        type="button"
        class={face ? styles.own : styles.box}
        style={size}
        aria-label={translate('UPLOADER.PICK')}
        onClick={() => uploader.pick()}
      >
        {face ? drawNode(face, place) : <AppIcon name="upload" size={34} />}
      </button>
    );
  }
  return (
    <div class={styles.box} style={size}>
      {task && <span>{translate(task === 'sending' ? 'UPLOADER.UPLOADING' : 'UPLOADER.COMPRESSING')}</span>}
      <div class={styles.preview}>
        {file && (node.preview ? <Preview file={file} accept={node.accept} /> : file.name)}
        {progress}
      </div>
    </div>
  );
});

function readSettings(node: Attributes<typeof attributes>, { context }: Place): UploaderSettings {
  const tell = (source: string | undefined, variables: Record<string, unknown>) => {
    if (source) void runScriptSafelyAsync(source, context, variables);
  };
  return {
    accept: node.accept,
    target: node.target,
    headers: Object.fromEntries(
      Object.entries(node.headers).map(([name, value]) => [name, scriptText(value)]),
    ),
    fieldName: node.fieldName,
    fields: node.body,
    asForm: node.mutlipart,
    maxFileSize: node.maxFileSize,
    picture: { quality: node.imageQuality, width: node.imageWidth, height: node.imageHeight },
    film: {
      hint: translate(node.accept === 'video' ? 'MEDIA.FILM' : 'MEDIA.PICTURE'),
      maxDuration: node.videoMaxDuration && node.videoMaxDuration / 1000,
      lines: node.compressionQuality,
      frameRate: node.videoFrame,
    },
    onReport: (sent, total) => tell(node.onReport, { _bytes: sent, _total: total }),
    onDone: (answer) => tell(node.onDone, { _result: answer }),
    onError: (error, code) => tell(node.onError, { _error: error, _code: code ?? null }),
  };
}

function readFace(button: string | undefined): unknown {
  try {
    return button && JSON.parse(button);
  } catch (error) {
    debugLog('The button of an uploader can not be read', error);
    return undefined;
  }
}

function Preview({ file, accept }: { file: File; accept: FileKind }): ComponentChildren {
  const address = useObjectUrl(file);
  if (accept === 'image') return address && <img src={address} alt="" />;
  if (accept === 'video') return translate('MEDIA.FILM');
  return accept === 'audio' ? translate('MEDIA.SOUND') : file.name;
}

function Progress({ share, builder, place }: { share: number; builder: unknown; place: Place }) {
  const progress = useMemo(() => real(share), [share]);
  const within = useVariables(place, { _progress: progress });
  return <>{builder ? drawNode(builder, within) : `${Math.floor(share * 100)}%`}</>;
}
