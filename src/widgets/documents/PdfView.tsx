/*
 * Opens the bytes as a PDF, shows a spinner meanwhile and then lists a view for each page. After a
 * failure the spinner stays here, so whoever handles `onFail` has to put something else in its
 * place.
 */
import type { PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { useEffect, useState } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import { Spinner } from '../wait/Spinner';
import { openPdf } from './openPdf';
import { PdfPageView } from './PdfPageView';
import styles from './PdfView.module.css';

interface PdfViewProps {
  bytes: Uint8Array;
  onFail: (reason: unknown) => void;
}

/** All pages of a PDF, one below the other. */
export function PdfView({ bytes, onFail }: PdfViewProps) {
  const [pdf, setPdf] = useState<PDFDocumentProxy>();
  useEffect(() => {
    const opening = openPdf(bytes);
    opening.promise.then(setPdf, (error) => {
      debugLog('The document is no readable PDF', error);
      onFail(error);
    });
    // Ends the reading when other bytes come or the view goes away. The page views draw from this
    // same document, so it must live as long as they are shown.
    return () => void opening.destroy();
  }, [bytes]);
  if (!pdf) return <OpeningDocument />;
  return (
    <ol class={styles.pages}>
      {Array.from({ length: pdf.numPages }, (_, index) => (
        <li key={index}>
          <PdfPageView pdf={pdf} number={index + 1} />
        </li>
      ))}
    </ol>
  );
}

/** Also while its bytes are on their way. */
export function OpeningDocument() {
  return (
    <div class={styles.opening}>
      <Spinner />
    </div>
  );
}
