/*
 * Makes a `DocumentStore` from the page's `data` and the customer's own number, loads it when the
 * page appears and shows the bytes as a PDF. Content and header buttons work on the same store, so
 * what is saved or shared is what was loaded for viewing. When the bytes turn out not to be a
 * readable PDF, `PdfView` reports it and the error goes back to the store through `refuse`.
 */
import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { BasicPage } from '../frames/BasicPage';
import { HeaderButton } from '../frames/HeaderButton';
import { PageHeader } from '../frames/PageHeader';
import { LoadedContent } from '../sections/LoadedContent';
import { useStore } from '../useStore';
import { DocumentStore } from './DocumentStore';
import { documentTitle } from './documentTitle';
import { OpeningDocument, PdfView } from './PdfView';

/** Shows the document that `data` asks for, and lets the customer keep it or pass it on. */
export function FileViewerPage({ data }: PageProps) {
  const store = useStore(
    () => new DocumentStore(container.get(ApiClient), container.get(StoreData).ownNumber, data),
  );
  // `void` drops the promise, since an effect may return only a cleanup function or nothing.
  useEffect(() => void store.bytes.load(), [store]);
  return (
    <BasicPage
      header={<PageHeader title={documentTitle(data)} actions={<DocumentActions store={store} />} />}
      bodyPadding="0"
    >
      <LoadedContent loaded={store.bytes} skeleton={<OpeningDocument />}>
        {(bytes) => <PdfView bytes={bytes} onFail={(error) => store.bytes.refuse(error)} />}
      </LoadedContent>
    </BasicPage>
  );
}

function DocumentActions({ store }: { store: DocumentStore }) {
  // Without bytes the buttons keep their place in the header but get no `onTap`. This must be
  // drawn again once the value changes, or they would stay without one.
  const isThere = store.bytes.value !== undefined;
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
