import type { ComponentChildren } from 'preact';
import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { AppScold } from '../frames/AppScold';
import { HeaderButton } from '../frames/HeaderButton';
import { PageHeader } from '../frames/PageHeader';
import { useStore } from '../useStore';
import { Spinner } from '../wait/Spinner';
import { DocumentStore } from './DocumentStore';
import styles from './FileViewerPage.module.css';
import { PdfView } from './PdfView';

/** Shows the document that `data` asks for, and lets the customer keep it or pass it on. */
export function FileViewerPage({ data }: PageProps) {
  const store = useStore(
    () => new DocumentStore(container.get(ApiClient), container.get(StoreData).ownNumber),
  );
  useEffect(() => void store.loadDocumentFile(data), []);
  const { service } = (data ?? {}) as { service?: unknown };
  const title = translate(`FILE_VIEWER.TITLE_${service}`, { fallbackKey: 'FILE_VIEWER.DEFAULT_TITLE' });
  return (
    <AppScold
      header={<PageHeader title={title} actions={<DocumentActions store={store} />} />}
      bodyPadding="0"
    >
      <DocumentBody store={store} />
    </AppScold>
  );
}

function DocumentActions({ store }: { store: DocumentStore }) {
  const isThere = Boolean(store.bytes.value);
  return (
    <>
      <HeaderButton
        icon="download"
        label={translate('FILE_VIEWER.SAVE')}
        onTap={isThere ? store.saveViewedPdf : undefined}
      />
      <HeaderButton
        icon="share"
        label={translate('FILE_VIEWER.SHARE')}
        onTap={isThere ? store.shareViewedPdf : undefined}
      />
    </>
  );
}

function DocumentBody({ store }: { store: DocumentStore }): ComponentChildren {
  const bytes = store.bytes.value;
  if (bytes) return <PdfView bytes={bytes} onFail={() => store.refuse()} />;
  return (
    <div class={styles.message} role="status">
      {bytes === null ? translate('FILE_VIEWER.ERROR') : <Spinner />}
    </div>
  );
}
